#include <gmock/gmock.h>

#include "StageFixture.h"
#include "audio/MusicController.h"
#include "stage/DataEventHandler.h"
#include "stage/InGameAnimationControl.h"
#include "stage/StageCamera.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class StageCommandsTest : public StageTest {
 protected:
  StageCommandsTest() {
    Begin();
    StageCamera::ins->introZoomDone = true;
    Wait(3);  // until the camera has finished its opening zoom
    background = StageCamera::ins->background;
  }

  void Command(TriggerType type, const std::string& one, const std::string& two = "") {
    Zarbo::NoteEventItem item;
    item.triggerType = type;
    item.mappingEventData1 = one;
    item.mappingEventData2 = two;
    Zarbo::EventHandler::ins->HandleEvent(item);
  }
  float StageScale() const { return stage->Object().scale.x / StageCamera::ins->baseMapScale; }
  float CameraPart() const { return StageCamera::ins->mainCamera->size / StageCamera::ins->baseCameraSize; }

  Ref<SceneObject> background;
};

TEST_F(StageCommandsTest, ZoomCommandTakesOneBeatAndLasts) {
  Command(TriggerType::Add_Camera_Zoom, "");
  Wait(60.0 / 112 + 0.1);
  EXPECT_NEAR(CameraPart(), 1 / 1.03, 1e-4);
  EXPECT_NEAR(StageScale(), 1.015 - 0.03 / 1.03, 1e-4);
  Command(TriggerType::Add_Camera_Zoom, "much", "0");
  Command(TriggerType::Add_Camera_Zoom, "0", "-1");
  EXPECT_THAT(TakeErrors(), testing::SizeIs(testing::Ge(2u)));
  Wait(1);
  EXPECT_NEAR(CameraPart(), 1 / 1.03, 1e-4);
  EXPECT_NEAR(StageScale(), 1.015 - 0.03 / 1.03, 1e-4);
  StageCamera::ins->SetMapZoom(-3, 0);
  EXPECT_NEAR(StageScale(), 0.5, 1e-4);
}

TEST_F(StageCommandsTest, NewZoomReplacesRunningOne) {
  StageCamera::ins->SetMapZoom(1, 2);
  StageCamera::ins->SetCameraZoom(1, 2);
  Wait(0.5);
  StageCamera::ins->SetMapZoom(0, 0);
  StageCamera::ins->SetCameraZoom(0, 0.5f);
  Wait(2);
  EXPECT_FLOAT_EQ(StageScale(), 1);
  EXPECT_FLOAT_EQ(CameraPart(), 1);
}

TEST_F(StageCommandsTest, ShakenStageReturnsToItsPlace) {
  const glm::vec3 place = stage->Object().position;
  Command(TriggerType::Screen_Shake, "0.5");
  Frames(3);
  EXPECT_EQ(stage->Object().position, place);
  Command(TriggerType::Screen_Shake, "0.5,1");
  Frames(3);
  EXPECT_NE(stage->Object().position, place);
  EXPECT_EQ(StageCamera::ins->mainCamera->Object().position.x, 0);
  Wait(0.6);
  EXPECT_EQ(stage->Object().position, place);
}

TEST_F(StageCommandsTest, ScrollSpeedCommandChangesNoteSpeed) {
  const float speed = NoteTimeline::ins->boxSpeed;
  Command(TriggerType::Change_Scroll_Speed, "2");
  EXPECT_FLOAT_EQ(NoteTimeline::ins->boxSpeed, 2 * speed);
  Command(TriggerType::Change_Scroll_Speed, "0.5", "1");
  Wait(0.5);
  EXPECT_NEAR(NoteTimeline::ins->boxSpeed, 1.5f * speed, 0.1f * speed);
  Wait(0.6);
  EXPECT_FLOAT_EQ(NoteTimeline::ins->boxSpeed, speed);
  Command(TriggerType::Change_Scroll_Speed, "3", "1");
  Command(TriggerType::Change_Scroll_Speed, "1");
  Wait(1.1);
  EXPECT_FLOAT_EQ(NoteTimeline::ins->boxSpeed, speed) << "a new command replaces the one that is running";
  Command(TriggerType::Change_Scroll_Speed, "0");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("multiplied by 0")));
  EXPECT_FLOAT_EQ(NoteTimeline::ins->boxSpeed, speed);
}

TEST_F(StageCommandsTest, NewSingerReplacesOldOneAndFollowsBeat) {
  const Ref<Character> before = stage->opPlayer;
  const Ref<Character> crab =
      Instantiate(game->resources.Load<SceneObject>("chars/crab")->Need<Character>(), &stage->Object());
  crab->Object().Hide();
  stage->opPlayers.push_back(crab);
  Command(TriggerType::Change_Character, "opponent", "nobody");
  EXPECT_EQ(stage->opPlayer, before);
  Command(TriggerType::Change_Character, "opponent", " CRAB ");
  EXPECT_EQ(stage->opPlayer, crab);
  EXPECT_FALSE(before->Object().IsActive());
  Command(TriggerType::Play_Animation, "Sing2", "dad");
  Frames(1);
  EXPECT_EQ(crab->animator->State(), "Sing2");
  Wait(1);
  MusicController::ins->onBPMTick.Raise(150);
  EXPECT_FLOAT_EQ(crab->animator->Get("IdleSpeed"), 0.6f * 150 / 60);
  Command(TriggerType::Change_Character, "opponent", before->Object().name);
  EXPECT_EQ(stage->opPlayer, before);
  EXPECT_EQ(before->GetAlpha(), 1);
  Command(TriggerType::Change_Character, "opponent", " " + before->Object().name);
  EXPECT_TRUE(before->Object().IsActive()) << "the singer replaces nobody, so it stays visible";
}

TEST_F(StageCommandsTest, ViewTurnsToSingersUnlessLocked) {
  StageCamera::ins->FocusCharacter(stage->myPlayer.get());
  Wait(0.6);
  const float players = background->position.x;
  EXPECT_LT(players, -0.1f);
  StageCamera::ins->FocusCharacter(stage->opPlayer.get());
  Wait(0.6);
  EXPECT_GT(background->position.x, 0.1f);
  stage->opPlayer = nullptr;
  StageCamera::ins->FocusCharacter(stage->myPlayer.get());
  Wait(0.6);
  EXPECT_NEAR(background->position.x, players, 0.1f) << "a singer who is alone must not pull the view off the stage";
  StageCamera::ins->LockFocusCharacter();
  StageCamera::ins->FocusCharacter(stage->myPlayer.get());
  Wait(0.6);
  EXPECT_EQ(background->position, glm::vec3(0));
}

TEST_F(StageCommandsTest, CameraFollowsObjectEvenWhileShaken) {
  SceneObject& boat = Build(R"({"name": "Boat", "position": [3, 1]})");
  const SceneObject& camera = StageCamera::ins->mainCamera->Object();
  StageCamera::ins->SetTimeCameraFocusObject(1);
  StageCamera::ins->FocusObject(boat);
  StageCamera::ins->ShakeScreen("", "0.2,0.5", ShakenProperty::POSITION);
  StageCamera::ins->focusTimer = 0;
  StageCamera::ins->FocusCharacter(stage->myPlayer.get());
  EXPECT_FALSE(StageCamera::ins->focusedCharacter);
  Wait(0.7);
  boat.position.x = 2;
  Frames(2);
  EXPECT_EQ(camera.position, glm::vec3(2, 1, -10));
  Wait(1.6);
  EXPECT_EQ(camera.position, glm::vec3(0, 0, -10));
  StageCamera::ins->FocusCharacter(stage->myPlayer.get());
  EXPECT_EQ(StageCamera::ins->focusedCharacter, stage->myPlayer);
}

TEST_F(StageCommandsTest, NewTapAreaReplacesOldOneAndFollowsBeat) {
  const Ref<SceneObject> before = HitLines::ins->tTapArea;
  const auto& ticked = MusicController::ins->listTick;
  const size_t count = ticked.size();
  HitLines::ins->Hide();
  HitLines::ins->BringBack();
  Frames(5);  // the hit line is still moving back to its place
  HitLines::ins->ChangeTapArea(*game->resources.Load<SceneObject>("notes/tap-area"));
  Frames(1);
  EXPECT_FALSE(before);
  EXPECT_EQ(HitLines::ins->tTapArea->WorldPosition().y, HitLines::ins->linePositionY);
  EXPECT_EQ(HitLines::ins->listTouchEffect.size(), 4u);
  EXPECT_TRUE(HitLines::ins->tTapArea->Child("Keys")) << "the new line shows the lane keys, too";
  EXPECT_EQ(ticked.size(), count);
  EXPECT_EQ(ticked.back(), HitLines::ins->tTapArea);
}

class ShowsTest : public StageTest {
 protected:
  ShowsTest() {
    Begin();
    for (const bool canIgnore : {true, false, true}) {
      SceneObject& scene =
          Build(R"({"active": false, "Animator": {"controller": "maps/pulse"}, "InGameAnimationControl": {}})");
      scene.Need<InGameAnimationControl>().canIgnore = canIgnore;
      scenes.emplace_back(scene);
    }
    length = scenes[0]->Need<Animator>().controller->states.front().length;
    Shows().PlayAnimations(scenes, nullptr, 0, [this] { ++ends; });
  }

  std::string Shown() const {
    std::string shown;
    for (const auto& scene : scenes) shown += scene->IsActive() ? 'x' : '-';
    return shown;
  }

  std::vector<Ref<SceneObject>> scenes;
  float length = 0;
  int ends = 0;
};

TEST_F(ShowsTest, AnimationsPlayOneAfterAnother) {
  EXPECT_EQ(Shown(), "x--");
  Wait(length + 0.05);
  EXPECT_EQ(Shown(), "-x-");
  Wait(2 * length + 0.1);
  EXPECT_EQ(Shown(), "---");
  EXPECT_EQ(ends, 1);
  Shows().SkipAnimation();
  Shows().SkipAnimationOld();
  Frames(2);
  EXPECT_EQ(ends, 1) << "there is nothing left to skip";
}

TEST_F(ShowsTest, SkipStopsAtAnimationThatMustBeSeen) {
  Shows().SkipAnimation();
  EXPECT_EQ(Shown(), "-x-");
  Shows().SkipAnimation();
  EXPECT_EQ(Shown(), "-x-");
  Wait(length + 0.05);
  EXPECT_EQ(Shown(), "--x");
  Shows().SkipAnimation();
  EXPECT_EQ(Shown(), "---");
  EXPECT_EQ(ends, 1);
}

TEST_F(StageTest, FilmPlaysToItsEndAndBrokenFilmIsSkipped) {
  Begin();
  std::vector<Ref<SceneObject>> films;
  for (const std::string name : {"lamps-lit", "torn"})
    films.emplace_back(Build(R"({"active": false, "SpriteRenderer": {}, "VideoSurface": {"endTime": 0.5, "video": "films/)" +
                             name + "\"}}"));
  int ends = 0;
  Shows().PlayAnimations(films, nullptr, 0, [&] { ++ends; });
  Wait(0.4);
  EXPECT_TRUE(films[0]->IsActive());
  EXPECT_EQ(ends, 0);
  Wait(0.3);
  EXPECT_FALSE(films[0]->IsActive());
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
