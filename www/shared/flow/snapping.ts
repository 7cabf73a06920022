/*
 * Compares a dragged position with the other nodes and takes x and y from the nearest within
 * reach, each on its own, so the two may come from different nodes.
 */
import type { FlowNode } from './drawing'

const NEAR = 6

/** Brings a dragged card level with the nearest other one. */
export function snap(
  { id }: FlowNode,
  nodes: Iterable<FlowNode>,
  x: number,
  y: number,
  zoom: number,
): { x: number; y: number; snapX?: number; snapY?: number } {
  // The reach shrinks as the zoom grows: at 0.5 it is 12 units of the canvas. Each hit narrows it
  // further.
  let [nearX, nearY] = [NEAR / zoom, NEAR / zoom]
  let snapX: number | undefined
  let snapY: number | undefined
  for (const other of nodes) {
    if (other.id === id) continue
    if (Math.abs(other.x - x) < nearX) {
      nearX = Math.abs(other.x - x)
      snapX = other.x
    }
    if (Math.abs(other.y - y) < nearY) {
      nearY = Math.abs(other.y - y)
      snapY = other.y
    }
  }
  return { x: snapX ?? x, y: snapY ?? y, snapX, snapY }
}
