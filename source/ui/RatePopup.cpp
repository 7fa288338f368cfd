#include "ui/RatePopup.h"

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/Scenes.h"
#include "tuning/GameConstants.h"

static constexpr const char* RATED = "Rated";

void RatePopup::RandomShow() {
  const bool isRated = engine->preferences.GetInt(RATED) == 1;
  Log::Info(" Is rate {}", isRated ? "True" : "False");
  if (isRated || engine->random.Range(0, 3) != 0) return;
  ShowLikeQuestion();
  showPopup();
}

void RatePopup::ShowLikeQuestion() {
  Ask("Bạn yêu quí có thích trò chơi này hay cần thêm bài hát không?", {"Có chứ <3", &RatePopup::ShowLike},
      {"Ghét vãi", &RatePopup::NotRate});
}

void RatePopup::ShowLike() {
  Ask("Hãy bình luận trên trang ứng dụng giúp mình nhé?", {"Ngay và luôn", &RatePopup::RateNow},
      {"Biến !!!", &RatePopup::RemindLater});
  ReShow();
}

void RatePopup::showUnlike() {
  Ask("Méo thích thì thôi :))", {"Ok, sure", &RatePopup::RateNow}, {"No, thanks", &RatePopup::RemindLater});
  ReShow();
}

void RatePopup::Ask(const char* question, Choice yes, Choice no) {
  status->text = question;
  for (const auto& [button, choice] : {std::pair(btnYes, yes), std::pair(btnNo, no)}) {
    button->Object().GetBelow<Text>()->text = choice.text;
    button->onClick.added.Clear();
    button->onClick.added.Add(this, choice.action);
  }
}

void RatePopup::RateNow() {
  hidePopup();
  engine->platform.links->Open(GameConstants::STORE_URL);
  engine->preferences.SetInt(RATED, 1);
}

void RatePopup::RemindLater() {
  hidePopup();
  if (engine->isMobile && engine->scenes.Name() == "main") engine->Quit();
}

void RatePopup::Describe(Type<RatePopup>& type) {
  type.Base<Popup>()
      .Field("status", &RatePopup::status)
      .Field("btnYes", &RatePopup::btnYes)
      .Field("btnNo", &RatePopup::btnNo)
      .Action("RandomShow", &RatePopup::RandomShow)
      .Action("showUnlike", &RatePopup::showUnlike);
}
REGISTER_TYPE(RatePopup);
