#pragma once

#include <string>

#include "stage/EventHandler.h"

// Does what a chart tells the stage: to zoom and to shake, to show a word, to let somebody act or take over a part.
class ChartCommands : public Component {
 public:
  Event<float, float> onScrollSpeed;  // the notes should be so many times as fast, after so many seconds

  void HandleEvent(Zarbo::NoteEventItem& item);

  static void Describe(Type<ChartCommands>&) {}

 private:
  void Obey(TriggerType command, const std::string& one, const std::string& two);
  static void ShowLyric(const std::string& place, const std::string& words);
  static void PlayAnimationOf(const std::string& who, const std::string& animation);
  static void ChangeCharacter(const std::string& who, const std::string& newName);
};
