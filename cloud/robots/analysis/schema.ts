import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

/** A conversation in which an AI employee was asked something. */
export interface RobotTalkTable {
  sessionid: string
  visitorid: string
  /** Whoever was asked first. */
  robotid: number
  accessway: number
  appid: string
  time: number
  /** A person went on with it, or was called. */
  transferred: Flag
}

/** A message of a visitor that an AI employee heard. */
export interface RobotQuestionTable {
  /** The message's. */
  id: number
  sessionid: string
  robotid: number
  time: number
}

/** A message of an AI employee. */
export interface RobotAnswerTable {
  /** The message's. */
  id: number
  /** 0 for what it said by itself, as when a visitor stays silent. */
  questionid: number
  robotid: number
  time: number
}

export interface RobotAnalysisTables {
  robot_talks: RobotTalkTable
  robot_questions: RobotQuestionTable
  robot_answers: RobotAnswerTable
}

export const robotAnalysisMigrations: Migration[] = [
  {
    name: 'robotanalysis-1',
    sql: `
      CREATE TABLE robot_talks (
        sessionid TEXT PRIMARY KEY,
        visitorid TEXT NOT NULL,
        robotid INTEGER NOT NULL,
        accessway INTEGER NOT NULL,
        appid TEXT NOT NULL,
        time INTEGER NOT NULL,
        transferred INTEGER NOT NULL DEFAULT 0
      );
      CREATE INDEX robot_talks_by_time ON robot_talks (time, robotid);
      CREATE INDEX robot_talks_by_visitor ON robot_talks (visitorid);
      CREATE TABLE robot_questions (
        id INTEGER PRIMARY KEY, sessionid TEXT NOT NULL, robotid INTEGER NOT NULL, time INTEGER NOT NULL
      );
      CREATE INDEX robot_questions_by_time ON robot_questions (time, robotid);
      CREATE TABLE robot_answers (
        id INTEGER PRIMARY KEY, questionid INTEGER NOT NULL, robotid INTEGER NOT NULL, time INTEGER NOT NULL
      );
      CREATE INDEX robot_answers_by_time ON robot_answers (time, robotid);
      CREATE INDEX robot_answers_by_question ON robot_answers (questionid);

      INSERT INTO robot_answers
        SELECT id,
          (SELECT MAX(id) FROM messages q WHERE q.sessionid = r.sessionid AND q.id < r.id AND q.msgtype = 2) AS questionid,
          sender, createtime
        FROM messages r
        WHERE msgtype = 18 AND questionid IS NOT NULL;
      INSERT INTO robot_questions
        SELECT q.id, q.sessionid, MIN(a.robotid), q.createtime
        FROM robot_answers a JOIN messages q ON q.id = a.questionid GROUP BY q.id;
      INSERT INTO robot_talks
        SELECT q.sessionid, v.visitorid, q.robotid, v.accessway, v.appid, MIN(q.time), EXISTS (
          SELECT 1 FROM session_agents s WHERE s.sessionid = q.sessionid AND s.agenttype = 0
        )
        FROM robot_questions q JOIN sessions USING (sessionid) JOIN visitors v USING (visitorid)
        GROUP BY q.sessionid;
    `,
  },
]
