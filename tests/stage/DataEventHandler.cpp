#include "stage/DataEventHandler.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "audio/MusicController.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A song clock whose time the test sets.
struct Clock : MusicController {
  float time = 0;
  float GetCurrentTimePlay() override { return time; }
  void OnUpdate() override {}
};

class DataEventHandlerTest : public TestGame {
 protected:
  // Builds a DataEventHandler with these JSON fields, and with listeners made by `Listener`.
  void Start(const std::string& fields, const std::string& listeners) {
    clock = Build("{}").Add<Clock>();
    scene = &Build(R"({"children": [{"EventHandler": {"noteEvents": [)" + listeners + R"(]}},
                                    {"DataEventHandler": {"listNoteEvents": [{}], )" +
                   fields + "}}]}");
    Zarbo::EventHandler::ins->onCommand.Add(
        clock.get(), [this](Zarbo::NoteEventItem& listener) { done.push_back(listener.mappingEventData1); });
    Frames(1);
  }
  static std::string Listener(const std::string& tag, int id, const std::string& action, const std::string& more = "") {
    return fmt::format(
        R"({{"eventType": "DATA_MUSIC_TRIGGER", "noteTag": "{}", "noteID": {}, "mappingEventData1": "{}"{}}})", tag, id,
        action, more);
  }
  std::vector<std::string> DoneAt(float time) {
    clock->time = time;
    Frames(1);
    return std::exchange(done, {});
  }

  SceneObject* scene = nullptr;
  Ref<Clock> clock;
  std::vector<std::string> done;  // the actions of the listeners that were called
};

TEST_F(DataEventHandlerTest, EventsAreRaisedOnceWhenDue) {
  WriteContent("resources/events.json",
               R"({"song": {"events": [[1500, [["Zoom", 0.5, ""], ["Lyric", "la"]]], [10000, [["Zoom"]]],
                                                                [9990, [["Late"]]]]}})");
  const std::string side = R"(, "mustHitSection": true)";
  Start(R"("eventJsonV2": "events")", Listener("Zoom-0.5-", -1, "zoom", side) + "," +
                                          Listener("Lyric-la-", -2, "sing", side) + "," +
                                          Listener("Zoom--", -1, "out", side) + "," + Listener("Late--", -1, "late", side));
  EXPECT_THAT(DoneAt(1.5f), IsEmpty());
  EXPECT_THAT(DoneAt(1.6f), ElementsAre("zoom", "sing"));
  EXPECT_THAT(DoneAt(2), IsEmpty());
  DataEventHandler::ins->SkipEventToTime(10);
  EXPECT_THAT(DoneAt(11), ElementsAre("out"));
}

TEST_F(DataEventHandlerTest, OldFormatContainsLanesAndSides) {
  WriteContent("resources/old.json", R"({"song": {"notes": [{"sectionNotes": []}, {"mustHitSection": false, "sectionNotes":
      [[1000, 2, 0.5], [1000, -1, "Screen Shake", "a", "b"], [1000, 3]]}]}})");
  const std::string listeners = Listener("0.5", 2, "number") + "," + Listener("Screen Shake", -1, "shake") + "," +
                                Listener("null", 3, "nothing") + "," + Listener("Screen Shake-a-b", -1, "joined");
  Start(R"("asset": "old")", listeners);
  EXPECT_THAT(DoneAt(2), ElementsAre("number", "shake", "nothing"));
  scene->DestroyNow();
  Start(R"("isConvertEventV1ToV2": true, "asset": "old")", listeners);
  EXPECT_THAT(DoneAt(2), ElementsAre("joined"));
}

TEST_F(DataEventHandlerTest, ListenersMatchAtOnceAndReactAfterTheirDelay) {
  Start(R"("isShakeScale": true)",
        R"({"eventType": "TOUCHED_NOTE", "noteID": -2, "delayTime": 0.5, "onTrigger": [["..", "Hide"]]},
           {"eventType": "GENERATE_NOTE", "noteTag": "x", "ignoreGenerateNote": true}, {"eventType": "GENERATE_NOTE"})");
  Zarbo::EventHandler& events = *Zarbo::EventHandler::ins;
  const struct {
    NoteEventType type;
    Zarbo::NoteEvent event;
    bool isTaken;
  } CASES[] = {{NoteEventType::TOUCHED_NOTE, {3, ""}, true},        {NoteEventType::TOUCHED_NOTE, {3, "x"}, false},
               {NoteEventType::TOUCHED_NOTE, {3, "", true}, false}, {NoteEventType::MISS_NOTE, {3, ""}, false},
               {NoteEventType::GENERATE_NOTE, {0, "x"}, true},      {NoteEventType::GENERATE_NOTE, {0, ""}, false}};
  for (const auto& [type, event, isTaken] : CASES) EXPECT_EQ(events.HandleEvent(type, event), isTaken);
  Wait(0.4);
  EXPECT_TRUE(scene->IsActive());
  Wait(0.2);
  EXPECT_FALSE(scene->IsActive());
}

TEST_F(DataEventHandlerTest, ReplacedTaggedNotesStillReachTheirListeners) {
  Start(R"("isShakeScale": true)",
        R"({"eventType": "TOUCHED_NOTE", "noteTag": "x"}, {"eventType": "MISS_NOTE", "noteTag": "y"},
                              {"eventType": "TOUCHED_NOTE"})");
  Zarbo::EventHandler& events = *Zarbo::EventHandler::ins;
  events.ReplaceTaggedNotes();
  for (const char* tag : {"x", "y"}) EXPECT_TRUE(events.HandleEvent(NoteEventType::GENERATE_NOTE, {0, tag})) << tag;
  EXPECT_FALSE(events.HandleEvent(NoteEventType::GENERATE_NOTE, {0, ""})) << "notes without a tag must still be created";
  EXPECT_TRUE(events.HandleEvent(NoteEventType::TOUCHED_NOTE, {0, ""}));
}

}  // namespace
