#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/platform/Fakes.h"
#include "online/support/CustomerSupportController.h"
#include "tuning/GameConstants.h"
#include "ui/AlphaLoading.h"
#include "ui/ToastManager.h"

using testing::ElementsAre;

namespace {

// Tests the support screen with only the elements that it needs, and with a server whose replies the test sets.
class SupportTest : public TestGame {
 protected:
  SupportTest() {
    WriteContent("resources/Servers.asset.json", R"({"Servers": {"support": "https://help.test"}})");
    WriteContent("resources/AlphaLoadingCanvas.json", R"({"AlphaLoading": {}})");
    WriteContent("resources/Toast.json", R"({"Toast": {}, "Text": {}})");
    GameConstants::ONLINE_SERVICES_ENABLED = 1;
    Build(R"({"ApplicationClient": {}})");
    Answer("/user-information", R"({"email": "otter@pier.sea"})");
  }

  FakeHttp& Http() { return dynamic_cast<FakeHttp&>(*game->platform.http); }
  void Answer(const std::string& path, const std::string& body, int status = 200) {
    Http().replies["https://help.test" + path] = {.status = status, .body = body};
  }
  void Open() {
    screen = &Build(R"({"CustomerSupportController": {"submitEmailUI": "News", "submitFeedbackUI": "Letter"},
        "Canvas": {}, "ToastHolder": {}, "children": [
        {"name": "News", "active": false, "SubmitEmailUI": {"emailInput": "Email"}, "children": [{"name": "Email", "TextField": {}}]},
        {"name": "Letter", "active": false,
         "SubmitFeedbackUI": {"emailInput": "Email", "feedbackInput": "Words", "feedbackType": "Kind"}, "children": [
         {"name": "Email", "TextField": {}}, {"name": "Words", "TextField": {"longest": 99}},
         {"name": "Kind", "CustomSelectOptionUI": {"optionObjs": ["0", "1", "2"], "btnNext": "More", "btnPrevious": "Less"},
          "children": [{"name": "0", "Text": {}}, {"name": "1", "Text": {}}, {"name": "2", "Text": {}},
                       {"name": "More", "Button": {}}, {"name": "Less", "Button": {}}]}]}]})");
    Frames(1);
  }
  template <class Form>
  Form& FormOf() {
    return *screen->GetBelow<Form>(SceneObject::Search::ALL);
  }
  // Returns the messages that the player has got since the last call, and whether the form is still open.
  std::string Messages(SubmitForm& form) {
    Frames(5);
    std::string told;
    for (Toast* toast : game->world.FindAll<Toast>()) {
      told += toast->Object().Need<Text>().text;
      toast->Object().DestroyNow();
    }
    return told + (form.Object().IsActive() ? " (open)" : "");
  }

  SceneObject* screen = nullptr;
};

TEST_F(SupportTest, ToastSaysWhetherTheLetterWasSent) {
  Open();
  Frames(5);
  auto& screenController = screen->Need<CustomerSupportController>();
  auto& form = FormOf<SubmitFeedbackUI>();
  const struct {
    std::string email, words;
    int status;
    std::string answer, told;
  } CASES[] = {
      {"otter@pier", "Hello", 200, "{}", "Please submit your correct email! (open)"},
      {"a@b.cd", "", 200, "{}", "Please input your feedback! (open)"},
      {"a@b.cd", "Hello", 200, R"({"success": true, "id": null})", "Success!"},
      {"a@b.cd", "Hello", 500, R"({"success": false, "message": "The heron sleeps."})", "The heron sleeps. (open)"},
      {"a@b.cd", "Hello", 502, "", "Submit feedback failed, please try again! (open)"},
      {"a@b.cd", "Hello", 200, "<html>", "Submit feedback failed, please try again! (open)"},
      {"a@b.cd", "Hello", 0, "", "Submit feedback failed, please try again! (open)"},
  };
  for (const auto& [email, words, status, answer, told] : CASES) {
    Answer("/feedback", answer, status);
    screenController.ShowFeedbackScreen();
    EXPECT_EQ(form.emailInput->text, "otter@pier.sea");
    form.emailInput->Set(email);
    form.feedbackInput->Set(words);
    form.OnSubmitFeedback();
    EXPECT_EQ(Messages(form), told);
  }
  EXPECT_EQ(TakeErrors().size(), 2u);  // one for a missing reply, one for a reply that can't be read
  GameConstants::ONLINE_SERVICES_ENABLED = 0;
  form.OnSubmitFeedback();
  EXPECT_EQ(Messages(form), "Submit feedback failed, please try again! (open)");
}

TEST_F(SupportTest, EmailFormStaysOpenUntilTheServerAccepts) {
  Open();
  Frames(5);
  auto& form = FormOf<SubmitEmailUI>();
  screen->Need<CustomerSupportController>().ShowSubmitEmailScreen();
  form.OnSubmitEmail();
  EXPECT_EQ(Messages(form), "Your email is already submitted (open)");
  form.emailInput->Set("Otter@pier.sea");
  Answer("/follow-us", R"({"success": false})", 404);
  form.OnSubmitEmail();
  EXPECT_EQ(Messages(form), "Submit failed, please try again! (open)");
  Answer("/follow-us", R"({"success": true})");
  form.OnSubmitEmail();
  EXPECT_EQ(Messages(form), "Success!");
}

TEST_F(SupportTest, FormsOpenWithoutAReply) {
  const struct {
    int isOnline, status;
    const char* answer;
  } CASES[] = {{1, 0, ""}, {1, 200, "<html>"}, {1, 200, ""}, {1, 404, "{}"}, {0, 200, "{}"}};
  for (const auto& [isOnline, status, answer] : CASES) {
    GameConstants::ONLINE_SERVICES_ENABLED = isOnline;
    Answer("/user-information", answer, status);
    Open();
    screen->Need<CustomerSupportController>().ShowFeedbackScreen();
    Frames(5);
    EXPECT_TRUE(FormOf<SubmitFeedbackUI>().Object().IsActive());
    EXPECT_EQ(FormOf<SubmitFeedbackUI>().emailInput->text, "");
    Wait(1);
    EXPECT_FALSE(AlphaLoading::IsOpen());
    screen->DestroyNow();
  }
  TakeErrors();
}

}  // namespace
