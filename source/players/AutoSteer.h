#pragma once

// Plays the ballhop mode in test scripts (Rehearsal.h), by steering the ball with one finger.
//
//   steer perfect        always to the next platform
//   steer miss           always past the next platform
//   steer human 0.2 0.4  moves to the next platform within 0.2 seconds of each landing, up to 0.8 units from its middle
//   steer off            lifts the finger
//   hour 3               changes the time of day; 0: fog, 1: moon, 2: deep sea, 3: dawn
//   hops 0.005           fails if, since the last `hops`, a platform was reached more than 0.005 seconds before or after its
//                        note; prints the largest difference
struct AutoSteer {
  static void AddVerbs();
};
