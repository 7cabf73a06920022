/**
 * Where agents are signed in. A whole office comes from one address, so each agent there counts like an address of
 * their own.
 */
export class Offices {
  private readonly agents = new Map<string, number>()
  private turn = 0

  /** An agent has signed in at the address; gives what tells that they left. */
  enter(address: string): () => void {
    const change = (by: number) => {
      const count = (this.agents.get(address) ?? 0) + by
      if (count) this.agents.set(address, count)
      else this.agents.delete(address)
    }
    change(1)
    return () => change(-1)
  }

  /** As whose a request counts that comes from the address; nothing where no agent is. */
  seatAt(address: string): string | undefined {
    const count = this.agents.get(address)
    return count === undefined ? undefined : `${address} ${++this.turn % count}`
  }
}
