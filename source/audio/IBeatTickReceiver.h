#pragma once

// Implemented by components that do something on each beat.
class IBeatTickReceiver {
 public:
  virtual ~IBeatTickReceiver() = default;
  virtual void Tick(int bpm) = 0;
};
