#include "engine/run/RescueScreen.h"

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Find.h"
#include "engine/ui/Text.h"

REGISTER_TYPE(RescueScreen);

static constexpr int LONGEST_WITHOUT_CONTROLS = 12;  // seconds

static constexpr const char* MESSAGE = R"({
  "name": "Message", "Canvas": { "order": 30000 }, "children": [
    { "name": "Night", "anchor": "stretch", "size": [0, 0], "Image": { "color": "#0b132bf0" } },
    { "name": "Text", "position": [0, 180], "size": [540, 320], "Text": { "size": 34 } },
    { "name": "Home", "position": [0, -60], "size": [340, 104], "Image": { "color": "#f4a261" },
      "Button": {},
      "children": [ { "name": "Label", "anchor": "stretch", "size": [0, 0], "Text": { "text": "GO HOME", "color": "#0b132b" } } ] },
    { "name": "Leave", "position": [0, -200], "size": [340, 104], "Image": { "color": "#8d99ae" },
      "Button": {},
      "children": [ { "name": "Label", "anchor": "stretch", "size": [0, 0], "Text": { "text": "LEAVE", "color": "#0b132b" } } ] } ] })";

// Shows the message if the player has had nothing to press for some seconds. Removes the message if buttons appear after
// all, for example because a server was only slow.
Routine RescueScreen::Watch() {
  for (int without = 0;; co_await RealSeconds(1)) {
    const bool hasFailed =
        engine->scenes.Name().empty() && !engine->scenes.IsLoading() && !engine->resources.LastMissing().empty();
    if (message) message->Hide();
    without = !IsAnyControlReachable() && !HasProgressed() ? without + 1 : 0;
    if (message)
      without > 0 ? message->Show() : message->Destroy();
    else if (without > (hasFailed ? 1 : LONGEST_WITHOUT_CONTROLS))
      Open();
  }
}

bool RescueScreen::HasProgressed() {
  const std::string before = std::exchange(lastProgress, progress ? progress() : "");
  return lastProgress != before;
}

void RescueScreen::Open() {
  const std::string& missing = engine->resources.LastMissing();
  Log::Error("the player has nothing to press; last missing file: {}", missing.empty() ? "none" : missing);
  static const Json json = Json::Parse(MESSAGE);
  message = engine->world.Adopt(BuildObject(json, "RescueScreen"), &Object());
  message->Child("Home")->Need<Button>().onClick.added.Add(this, &RescueScreen::GoHome);
  message->Child("Leave")->Need<Button>().onClick.added.Add(this, &RescueScreen::Leave);
  message->Child("Text")->Need<Text>().text =
      missing.empty() ? "Something went wrong here." : "Something went wrong here:\n\"" + missing + "\" can't be read.";
}

void RescueScreen::GoHome() {
  message->Destroy();
  goHome();
}

void RescueScreen::Leave() { engine->Quit(); }
