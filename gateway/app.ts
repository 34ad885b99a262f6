import { Hono } from 'hono'

export const gateway = new Hono()
