#pragma once

#include <string>

#include "stage/EventHandler.h"

// Carries out the commands that a chart contains: zoom, shake, show lyrics, play an animation, replace a character, change
// the speed of the notes.
class ChartCommands : public Component {
 public:
  Event<float, float> onScrollSpeed;  // arguments: factor for the speed of the notes, and the seconds that the change takes

  void HandleEvent(Zarbo::NoteEventItem& item);

  static void Describe(Type<ChartCommands>&) {}

 private:
  void Execute(TriggerType command, const std::string& one, const std::string& two);
  static void ShowLyric(const std::string& place, const std::string& words);
  static void PlayAnimationOf(const std::string& who, const std::string& animation);
  static void ChangeCharacter(const std::string& who, const std::string& newName);
};
