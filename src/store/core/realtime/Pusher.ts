import PusherBuild from 'pusher-js';

/** The library's build for phones holds the class under its name; the builds for browsers and Node.js are the class. */
export const Pusher = (PusherBuild as { Pusher?: typeof PusherBuild }).Pusher ?? PusherBuild;
export type Pusher = PusherBuild;
