#pragma once

// Whatever moves on the beat.
class IBeatTickReceiver {
 public:
  virtual ~IBeatTickReceiver() = default;
  virtual void Tick(int bpm) = 0;
};
