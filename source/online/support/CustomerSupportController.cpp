#include "online/support/CustomerSupportController.h"

#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"
#include "ui/AlphaLoading.h"

static constexpr double LONGEST_WAIT = 8;  // seconds; after that, the form opens without the player's email address

void CustomerSupportButton::OnStart() { Object().SetActive(GameConstants::ONLINE_SERVICES_ENABLED > 0); }
REGISTER_TYPE(CustomerSupportButton);

void CustomerSupportController::OnStart() {
  const std::string links[] = {GameConstants::SHORT_VIDEO_PAGE_URL, GameConstants::SOCIAL_PAGE_URL,
                               GameConstants::CHAT_INVITE_URL, GameConstants::VIDEO_CHANNEL_URL};
  for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(!links[i].empty());
  GetUserInformation();
}

void CustomerSupportController::OpenPage(const std::string& url) { engine->platform.links->Open(url); }

void CustomerSupportController::GetUserInformation() {
  asking = ApplicationClient::Instance->supporterClient.GetUserInformation(
      {this, &CustomerSupportController::OnUserInformationLoaded}, {});
}

void CustomerSupportController::OnUserInformationLoaded(const GetUserInformationResponse* answer) {
  if (answer) userInformation = *answer;
}

Routine CustomerSupportController::WaitForUserInformation() {
  if (!asking.IsRunning()) co_return;
  const ScreenCover cover;
  const double end = engine->clock.real + LONGEST_WAIT;
  co_await Until([=, this] { return !asking.IsRunning() || engine->clock.real > end; });
}

Routine CustomerSupportController::ShowSubmitEmailRoutine() {
  co_await WaitForUserInformation();
  submitEmailUI->Show(userInformation);
}

Routine CustomerSupportController::ShowFeedbackRoutine() {
  co_await WaitForUserInformation();
  submitFeedbackUI->Show(userInformation);
}

void CustomerSupportController::Describe(Type<CustomerSupportController>& type) {
  type.Field("submitEmailUI", &CustomerSupportController::submitEmailUI)
      .Field("submitFeedbackUI", &CustomerSupportController::submitFeedbackUI)
      .Field("pages", &CustomerSupportController::pages)
      .Action("ShowSubmitEmailScreen", &CustomerSupportController::ShowSubmitEmailScreen)
      .Action("ShowFeedbackScreen", &CustomerSupportController::ShowFeedbackScreen)
      .Action("OnClickTiktok", &CustomerSupportController::OnClickTiktok)
      .Action("OnClickFacebook", &CustomerSupportController::OnClickFacebook)
      .Action("OnClickDiscord", &CustomerSupportController::OnClickDiscord)
      .Action("OnClickYoutube", &CustomerSupportController::OnClickYoutube);
}
REGISTER_TYPE(CustomerSupportController);
