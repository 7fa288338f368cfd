#include "devtools/Console.h"

#include <map>

#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/base/LatestLines.h"
#include "engine/base/Numbers.h"
#include "engine/touch/Input.h"
#include "engine/ui/TextField.h"

REGISTER_TYPE(Console);

void Console::Describe(Type<Console>& type) {
  type.Field("panel", &Console::panel).Field("lines", &Console::lines).Field("field", &Console::field);
}

// --- commands --------------------------------------------------------------------------------------------------------

namespace {

struct Command {
  std::string description;
  std::function<void()> plain;  // empty if the command takes a number
  std::function<void(int)> withNumber;
};

std::map<std::string, Command>& Commands() {
  static std::map<std::string, Command> commands;
  return commands;
}

}  // namespace

void Console::AddCommand(const std::string& name, const std::string& description, std::function<void()> command) {
  Commands()[name] = {description, std::move(command), {}};
}

void Console::AddCommand(const std::string& name, const std::string& description, std::function<void(int)> command) {
  Commands()[name] = {description, {}, std::move(command)};
}

void Console::RunCommand(const std::string& line) {
  const std::vector<std::string> words = StringUtils::Split(line, ' ');
  const auto found = words.empty() ? Commands().end() : Commands().find(words[0]);
  if (found == Commands().end()) {
    for (const auto& [name, command] : Commands())
      Log::Info("{}{}: {}", name, command.withNumber ? " NUMBER" : "", command.description);
    return;
  }
  Log::Info("> {}", line);
  const Command& command = found->second;
  const auto number = ParseNumber(words.back());
  const bool isWhole = number && *number == ClampToInt(*number);
  if (words.size() != (command.withNumber ? 2u : 1u) || (command.withNumber && !isWhole))
    Log::Info("{} takes {}", words[0], command.withNumber ? "one whole number" : "no argument");
  else
    command.withNumber ? command.withNumber(ClampToInt(*number)) : command.plain();
}

// --- the command line ------------------------------------------------------------------------------------------------

void Console::OnStart() { field->onEnter.added.Add(this, &Console::OnEnter); }

void Console::OnUpdate() {
  const bool isAskedFor = engine->input.IsHeld("Left Ctrl") && engine->input.WasPressed("C");
  if (isAskedFor) engine->input.StartTyping(*field);
  panel->SetActive(engine->input.FocusedTextField() == field);
  if (panel->IsActive()) lines->text = StringUtils::Join(Log::LatestLines(), "\n");
}

void Console::OnEnter() {
  RunCommand(field->text);
  field->Set("");
  engine->input.StartTyping(*field);
}
