#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr float OVERSHOOT = 1.70158f;  // makes the BACK curve overshoot by 10%

// Runs a curve backwards: a fast end becomes a fast start.
template <class Curve>
float Reversed(Curve curve, float part) {
  return 1 - curve(1 - part);
}

// Uses an IN curve for the first half, and the same curve backwards for the second half.
template <class Curve>
float InAndOut(Curve in, float part) {
  return part < 0.5f ? in(2 * part) / 2 : 1 - in(2 - 2 * part) / 2;
}

float Quad(float part) { return part * part; }
float Cubic(float part) { return part * part * part; }
float Sine(float part) { return 1 - std::cos(part * PI / 2); }
float Back(float part) { return part * part * ((OVERSHOOT + 1) * part - OVERSHOOT); }

// Moves like a ball that falls and then bounces three times, each time lower.
float Bounce(float part) {
  constexpr float STRENGTH = 7.5625f, FALL = 1 / 2.75f;
  if (part < FALL) return STRENGTH * part * part;
  const float middle = part < 2 * FALL ? 1.5f * FALL : part < 2.5f * FALL ? 2.25f * FALL : 2.625f * FALL;
  const float height = part < 2 * FALL ? 0.75f : part < 2.5f * FALL ? 0.9375f : 0.984375f;
  return STRENGTH * (part - middle) * (part - middle) + height;
}

float Elastic(float part) {
  if (part <= 0 || part >= 1) return part;
  return std::pow(2.0f, -10 * part) * std::sin((part * 10 - 0.75f) * 2 * PI / 3) + 1;
}

}  // namespace

float ApplyEase(Ease ease, float part) {
  switch (ease) {
    case Ease::LINEAR:
      return part;
    case Ease::IN_QUAD:
      return Quad(part);
    case Ease::OUT_QUAD:
      return Reversed(Quad, part);
    case Ease::IN_OUT_QUAD:
      return InAndOut(Quad, part);
    case Ease::IN_CUBIC:
      return Cubic(part);
    case Ease::OUT_CUBIC:
      return Reversed(Cubic, part);
    case Ease::IN_OUT_CUBIC:
      return InAndOut(Cubic, part);
    case Ease::IN_SINE:
      return Sine(part);
    case Ease::OUT_SINE:
      return Reversed(Sine, part);
    case Ease::IN_OUT_SINE:
      return InAndOut(Sine, part);
    case Ease::OUT_BACK:
      return Reversed(Back, part);
    case Ease::OUT_ELASTIC:
      return Elastic(part);
    case Ease::OUT_BOUNCE:
      return Bounce(part);
    case Ease::IN_OUT_BOUNCE:
      return InAndOut([](float half) { return Reversed(Bounce, half); }, part);
  }
  return part;
}
