#pragma once

// Whoever can sing the notes of a lane (0 to 3, and 4 to 7 for a second set of the same four).
struct ICharacterSinger {
  virtual ~ICharacterSinger() = default;
  virtual void Sing(int lane) = 0;
  virtual void SingLongStart(int lane) = 0;
  virtual void SingLongEnd(int lane) = 0;
  virtual void MissNote(int lane) = 0;
};
