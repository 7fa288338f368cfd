#pragma once

#include "online/support/SubmitEmailUI.h"
#include "online/support/SubmitFeedbackUI.h"

// The button that opens the support screen. It is hidden while online services are off.
class CustomerSupportButton : public Component {
 public:
  void OnStart() override;
  static void Describe(Type<CustomerSupportButton>&) {}
};

// The support screen: links to four pages of the game's makers, and two forms for writing to the makers. If the server knows
// the player's email address, the forms already contain it.
class CustomerSupportController : public Component {
 public:
  Ref<SubmitEmailUI> submitEmailUI;
  Ref<SubmitFeedbackUI> submitFeedbackUI;

  void GetUserInformation();  // requests the player's email address; only called once, when the screen first opens
  void ShowSubmitEmailScreen() { Run(ShowSubmitEmailRoutine()); }
  void ShowFeedbackScreen() { Run(ShowFeedbackRoutine()); }

  std::vector<Ref<SceneObject>> pages;  // the buttons for the four links below; a button without a link is hidden

  void OnClickTiktok() { OpenPage(GameConstants::SHORT_VIDEO_PAGE_URL); }
  void OnClickFacebook() { OpenPage(GameConstants::SOCIAL_PAGE_URL); }
  void OnClickDiscord() { OpenPage(GameConstants::CHAT_INVITE_URL); }
  void OnClickYoutube() { OpenPage(GameConstants::VIDEO_CHANNEL_URL); }

  void OnStart() override;
  static void Describe(Type<CustomerSupportController>& type);

 private:
  Routine ShowSubmitEmailRoutine();
  Routine ShowFeedbackRoutine();
  Routine WaitForUserInformation();
  void OnUserInformationLoaded(const GetUserInformationResponse* answer);
  static void OpenPage(const std::string& url);

  RunningRoutine asking;
  std::optional<GetUserInformationResponse> userInformation;
};
