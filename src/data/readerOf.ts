import { isNil, omitBy } from 'es-toolkit'

/** A record as the back end sends it: any field may be missing, or null. */
export type Sent<Item> = { [Field in keyof Item]?: Item[Field] | null }

/** Gives the function that reads such records. What is missing takes its default, so that no view asks whether it is there. */
export const readerOf =
  <Item extends object>() =>
  <Defaults extends Partial<Item>>(defaults: Defaults) =>
  (sent: Sent<Item>) =>
    ({ ...defaults, ...omitBy(sent, isNil) }) as unknown as Item

/** Reads an answer that has this field. One without it lacks what it is for, and is nothing. */
export const having =
  <Data extends object, Item>(field: keyof Data, read: (data: Data) => Item) =>
  (data: Data) =>
    isNil(data[field]) ? undefined : read(data)
