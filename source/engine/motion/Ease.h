#pragma once

// How a value gets from one place to another: at an even pace, or faster at one end. IN gathers speed, OUT loses it.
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

// The part of the way (0 to 1, and a little beyond for BACK and ELASTIC) that is done after a part of the time.
float Shape(Ease ease, float part);
