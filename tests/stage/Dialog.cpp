#include "stage/Dialog.h"

#include "TestGame.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "ui/SceneLoading.h"

namespace {

class DialogTest : public TestGame {
 protected:
  DialogTest() {
    WriteContent("resources/face.anim.json",
                 R"({"start": "calm", "states": {"calm": {}, "happy": {}}, "parameters": {}, "transitions": []})");
  }

  Dialog& MakeBox(const std::string& settings = "") {
    SceneObject& box = Build(R"({"active": false, "Canvas": {}, "Dialog": {"dialogText": "Words", "opPlayer": "Gull",
        "myPlayer": "Otter")" +
                             settings + R"(}, "children": [{"name": "Words", "Text": {}},
        {"name": "Gull", "Animator": {"controller": "face"}}, {"name": "Otter", "Animator": {"controller": "face"}}]})");
    return box.Need<Dialog>();
  }

  // Taps through a dialogue and returns the speaker, face and text of each line, like "Gull calm Hello|Otter happy Hi".
  std::string Watch(Dialog& box) {
    std::string seen;
    while (box.Object().IsActive() && seen.size() < 500) {
      for (int i = 0; i < 600 && HasTweens(*box.dialogText); ++i) Frames(1);
      const SceneObject& speaker = box.opPlayer->IsActive() ? *box.opPlayer : *box.myPlayer;
      seen += (seen.empty() ? "" : "|") + speaker.name + " " + std::string(speaker.Need<Animator>().State()) + " " +
              box.dialogText->Plain();
      box.OnSkip();
    }
    return seen;
  }

  int done = 0;
};

TEST_F(DialogTest, AllFileFormatsAreShownToTheEnd) {
  const struct {
    const char *text, *seen;
  } cases[] = {
      {":gull:Hello\n:bf:Hi:happy", "Gull calm Hello|Otter happy Hi"},
      {":gull:Hello\r\n:bf:Hi:happy\r\n", "Gull calm Hello|Otter happy Hi"},
      {"\n::\n:gull:Hello\n\n:BF:Hi\n", "Gull calm Hello|Gull calm Hi"},
      {"No colon at all\n:gull:Hello", "Gull calm Hello"},
      {"\xEF\xBB\xBF:gull:Hello", "Gull calm Hello"},
      {R"({"dialogue": [{"portrait": "bf", "text": "Hi", "expression": "happy"}, {"portrait": "gull", "text": "Bye"}]})",
       "Otter happy Hi|Gull calm Bye"},
      {"", ""},
      {"{}", ""},
      {R"({"dialogue": "Hello"})", ""},
  };
  for (const auto& [text, seen] : cases) {
    WriteContent("resources/maps/story.txt", text);
    Dialog& box = MakeBox();
    done = 0;
    box.Load("maps/story", {&box, [this] { ++done; }});
    EXPECT_EQ(Watch(box), seen) << text;
    EXPECT_EQ(done, 1) << text;
    box.Object().DestroyNow();
    EXPECT_EQ(done, 1) << text;
  }
}

TEST_F(DialogTest, UnreadableDialogueEndsAtOnceWithError) {
  WriteContent("resources/maps/broken.txt", R"({"dialogue": [)");
  for (const std::string path : {"maps/nothing", "maps/broken", "../secret", ""}) {
    Dialog& box = MakeBox();
    done = 0;
    box.Load(path, {&box, [this] { ++done; }});
    EXPECT_EQ(done, 1) << path;
    EXPECT_FALSE(box.Object().IsActive());
    EXPECT_EQ(TakeErrors().back(), "Error load text assets " + path);
  }
}

TEST_F(DialogTest, UnknownExpressionIsLogged) {
  WriteContent("resources/maps/story.txt", ":gull:Hello:hapy");
  Dialog& box = MakeBox();
  box.Load("maps/story", {});
  EXPECT_EQ(Watch(box), "Gull calm Hello");
  EXPECT_EQ(TakeErrors().at(0), "Object/Gull (Animator): face has no state \"hapy\"");
}

TEST_F(DialogTest, TapCompletesLineAndNextTapContinues) {
  WriteContent("resources/maps/story.txt", ":gull:Ten letters\n:bf:Ten more");
  Dialog& box = MakeBox();
  box.Load("maps/story", {});
  Wait(0.3);
  EXPECT_EQ(box.dialogText->shownUnits, 6);
  box.OnSkip();
  EXPECT_EQ(box.dialogText->shownUnits, 11);
  EXPECT_EQ(box.dialogText->text, "Ten letters");
  box.OnSkip();
  EXPECT_EQ(box.dialogText->text, "Ten more");
  box.OnSkip();
  EXPECT_FALSE(box.Object().IsActive()) << "a tap must close the last line even while it is being typed";
}

TEST_F(DialogTest, FirstLineIsTypedOnceLoadingScreenIsGone) {
  WriteContent("resources/SceneLoadingCanvas.json", R"({"SceneLoading": {"bg": "Bg"}, "children": [{"name": "Bg"}]})");
  WriteContent("resources/maps/story.txt", ":gull:Ten letters");
  SceneLoading::Instance()->StartLoading();
  Dialog& box = MakeBox();
  box.Load("maps/story", {});
  Wait(1);
  EXPECT_TRUE(box.opPlayer->IsActive()) << "the portrait must be loaded before it can be seen";
  EXPECT_EQ(box.dialogText->text, "");
  SceneLoading::Instance()->EndLoading();
  while (SceneLoading::IsCovering()) Frames(1);
  Wait(0.3);
  EXPECT_NEAR(box.dialogText->shownUnits, 6, 1);
}

TEST_F(DialogTest, HidingBoxEndsDialogue) {
  WriteContent("resources/maps/story.txt", ":gull:Hello\n:bf:Hi");
  SceneObject& stage = Build("{}");
  Dialog& box = MakeBox();
  box.Object().SetParent(&stage);
  box.Load("maps/story", {&stage, [this] { ++done; }});
  stage.Hide();
  EXPECT_EQ(done, 1);
  stage.DestroyNow();
  EXPECT_EQ(done, 1);
}

TEST_F(DialogTest, AutoRunContinuesWithoutTaps) {
  WriteContent("resources/maps/story.txt", ":gull:Hello\n:bf:Hi");
  Dialog& box = MakeBox(R"(, "autoRun": true, "dialogTextId": "story")");
  box.Load();
  Wait(0.25 + 1 + 0.05);
  EXPECT_EQ(box.dialogText->text, "Hi");
  Wait(0.1 + 1 + 0.05);
  EXPECT_FALSE(box.Object().IsActive());
}

}  // namespace
