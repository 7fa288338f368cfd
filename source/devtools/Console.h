#pragma once

#include <functional>
#include <string>

#include "engine/ui/Text.h"

class TextField;

// Only developers have it: Ctrl and C opens a line for commands, below what the log has said last. Return runs the command,
// Escape closes the line.
//
//   Console::AddCommand("uw", "Unlock Story Mode", UnlockStoryModeWeek);
class Console : public Component {
 public:
  static void AddCommand(const std::string& name, const std::string& description, std::function<void()> command);
  static void AddCommand(const std::string& name, const std::string& description, std::function<void(int)> command);
  static void RunCommand(const std::string& line);  // "uw 3"; what is wrong with it is said in the log

  Ref<SceneObject> panel;
  Ref<Text> lines;
  Ref<TextField> field;

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<Console>& type);

 private:
  void OnEnter();
};
