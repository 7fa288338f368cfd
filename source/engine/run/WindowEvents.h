#pragma once

// What the system tells of the window, of fingers and of keys, handed on to the game.
namespace WindowEvents {

void Handle();  // all that have come

void SetInBackground(bool isThere);  // nothing moves, and nothing is drawn
bool IsInBackground();

}  // namespace WindowEvents
