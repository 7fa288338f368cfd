#pragma once

// An object that can sing notes. There are four lanes, 0 to 3. Lanes 4 to 7 are the same lanes with a second set of poses.
struct ICharacterSinger {
  virtual ~ICharacterSinger() = default;
  virtual void Sing(int lane) = 0;
  virtual void SingLongStart(int lane) = 0;
  virtual void SingLongEnd(int lane) = 0;
  virtual void MissNote(int lane) = 0;
};
