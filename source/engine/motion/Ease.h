#pragma once

// Easing curves: how a value speeds up and slows down on its way. IN starts slowly, OUT ends slowly.
enum class Ease {
  LINEAR,
  IN_QUAD,
  OUT_QUAD,
  IN_OUT_QUAD,
  IN_CUBIC,
  OUT_CUBIC,
  IN_OUT_CUBIC,
  IN_SINE,
  OUT_SINE,
  IN_OUT_SINE,
  OUT_BACK,
  OUT_ELASTIC,
  OUT_BOUNCE,
  IN_OUT_BOUNCE
};

// Returns how far a movement has come, from 0 to 1. `part` is how much of its time has passed, also from 0 to 1. With BACK
// and ELASTIC, the result goes above 1 for a moment.
float ApplyEase(Ease ease, float part);
