#pragma once

#include "engine/base/Color.h"

struct SDL_Renderer;

// What a window shows beside the game if it is wider than the game: a night sky above the sea.
struct Backdrop {
  Color night = *Color::FromHex("#0b1020");  // at the upper and lower edge, and beside the game, so that the game stands out
  Color sky = *Color::FromHex("#2b2350"), sea = *Color::FromHex("#0f294e");  // at the horizon
  float horizon = 0.57f;  // distance from the upper edge, as a fraction of the window's height

  // Fills the margin between an edge of the game and an edge of the window, which is `height` pixels high.
  void DrawMargin(SDL_Renderer* renderer, float gameEdge, float windowEdge, float height) const;
};
