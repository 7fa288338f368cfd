#pragma once

#include <functional>
#include <string>

#include "engine/ui/Text.h"

class TextField;

// The developers' console. Ctrl+C opens a command line below the latest lines of the log. Return runs the command, Escape
// closes the line.
class Console : public Component {
 public:
  static void AddCommand(const std::string& name, const std::string& description, std::function<void()> command);
  static void AddCommand(const std::string& name, const std::string& description, std::function<void(int)> command);
  static void RunCommand(const std::string& line);  // for example "uw 3"; errors are logged

  Ref<SceneObject> panel;
  Ref<Text> lines;
  Ref<TextField> field;

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<Console>& type);

 private:
  void OnEnter();
};
