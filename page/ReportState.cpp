#include <emscripten.h>
#include <emscripten/html5.h>
#include <fmt/format.h>
#include <unistd.h>

#include "audio/AudioManager2.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Find.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"

// Converts a pixel of the game's picture to a position in the window, as JSON: [0, 0] is the upper left corner, [1, 1] the
// lower right.
static std::string PositionInWindow(glm::vec2 pixel) {
  double width = 0, height = 0;
  emscripten_get_element_css_size("#canvas", &width, &height);
  const glm::vec2 start = engine->screen.WindowToViewport({0, 0}), end = engine->screen.WindowToViewport({width, height});
  const glm::vec2 position = (pixel - start) / (end - start);
  return fmt::format("[{}, {}]", position.x, position.y);
}

// Returns the state of the game as JSON, for page/check, which tests the game in a browser. The state has the scene, the
// memory used, the time in the music, and the position of the object whose name, text or path is `name`, if it is shown.
// During a song it also has the results so far, and the time and position of each note that the player has to touch.
extern "C" EMSCRIPTEN_KEEPALIVE const char* ReportState(const char* name) {
  static std::string state;
  const auto memory = reinterpret_cast<uintptr_t>(sbrk(0));  // the most memory used so far, in bytes
  const double music = AudioManager2::Instance()->GetBgmTime();
  state = fmt::format(R"({{"scene": "{}", "memory": {}, "music": {})", engine->scenes.Name(), memory, music);
  if (const SceneObject* found = FindVisible(name))
    state += fmt::format(R"(, "position": {})", PositionInWindow(VisibleMiddle(*found)));
  if (GameController::THIS && Tally::ins) {
    const Tally& tally = *Tally::ins;
    const float now = GameController::THIS->GetCurrentTimePlay();
    // The tutorial has stopped the song until the player touches a note.
    const bool isTutorialWaiting = GameController::THIS->gameState == GameController::GameState::PAUSE_TUTORIAL;
    state +=
        fmt::format(R"(, "isPlaying": {}, "time": {}, "score": {}, "perfect": {}, "hits": {}, "misses": {}, "notes": [)",
                    isTutorialWaiting || GameController::THIS->isPlaying(), now, tally.score, tally.perfectCount,
                    tally.perfectCount + tally.goodCount + tally.coolCount + tally.badCount, tally.missCount);
    std::string separator;
    for (const BoxBase* note : NoteTimeline::ins->ActiveBoxes()) {
      if (!note->IsPlayedByPerson() || note->isTouched) continue;
      const glm::vec3 button(note->board->LaneX(note->lane), HitLines::ins->tTapArea->WorldPosition().y, 0);
      state += fmt::format(R"({}{{"id": {}, "secondsLeft": {}, "length": {}, "position": {}}})",
                           std::exchange(separator, ", "), note->boxID, NoteTimeline::TimeOnLine(*note) - now,
                           note->midiLengthNote, PositionInWindow(Camera::Main()->ToScreen(button)));
    }
    state += "]";
  }
  return (state += "}").c_str();
}
