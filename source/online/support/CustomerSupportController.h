#pragma once

#include "online/support/SubmitEmailUI.h"
#include "online/support/SubmitFeedbackUI.h"

// The way to the screen below: there is none while online services are off.
class CustomerSupportButton : public Component {
 public:
  void OnStart() override;
  static void Describe(Type<CustomerSupportButton>&) {}
};

// Where players find the makers of the game: four pages, and two forms that know the player's address if the makers do.
class CustomerSupportController : public Component {
 public:
  Ref<SubmitEmailUI> submitEmailUI;
  Ref<SubmitFeedbackUI> submitFeedbackUI;

  void GetUserInformation();  // once; what has failed may be asked again by opening the screen anew
  void ShowSubmitEmailScreen() { Run(ShowSubmitEmailRoutine()); }
  void ShowFeedbackScreen() { Run(ShowFeedbackRoutine()); }

  std::vector<Ref<SceneObject>> pages;  // the ways to the four below; one that leads nowhere is hidden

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
