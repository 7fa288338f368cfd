#pragma once

// Passes the system's events on to the game: those of the window, of fingers and of keys.
namespace WindowEvents {

void Handle();  // handles all events that have arrived

void SetInBackground(bool isHidden);  // true: the game pauses, and nothing is drawn
bool IsInBackground();

}  // namespace WindowEvents
