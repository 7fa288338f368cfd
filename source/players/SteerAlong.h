#pragma once

// Steers the ball in rehearsals, with a finger on the water.
//
//   steer perfect        always towards the next platform
//   steer miss           always past it
//   steer human 0.2 0.4  leaves for the next platform after each landing, is there after so many seconds, and up to twice so
//                        many units beside it
//   steer off            lifts the finger
//   hour 3               0: fog, 1: moon, 2: deep sea, 3: dawn
//   hops 0.005           no platform was reached further than so many seconds from its note, since the last time that this
//                        was asked; says how far the furthest was
struct SteerAlong {
  static void AddVerbs();
};
