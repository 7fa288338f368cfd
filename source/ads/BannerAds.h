#pragma once

#include <string>

#include "engine/ui/Text.h"
#include "state/WeekBanners.h"

// A place for a banner for another game. The first of them that may asks for the banners of the whole run, and each then
// looks for its own among them: one meant for this game, one for the week that the place is for, or one for everybody.
//
// Those with the name of a week that has no songs become weeks of their own (WeekSelect).
class BannerAds : public Component, public WeekBanners {
 public:
  std::string id;          // "home-fullscreen", "result-PIER"
  Ref<SceneObject> gShow;  // shown with a banner
  Ref<Image> image, imageBg;
  Ref<Text> text;
  bool isLoadFromServer = true;

  static void BeginRun();  // nothing has been asked or shown yet

  void SetData(const BannerData& data);
  void OnClick();
  void Close();  // the network's own banner may come back

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<BannerAds>& type);

 private:
  void AskForBanners() const;
  void FindBanner();
  const BannerData* Choose() const;
  static void ListWeeks();
  void Download(const std::string& url, const std::string& file, Ref<Image> target);
  Routine TrackClick(std::string eventName);

  std::string ownGameId;  // empty: this place asked for nothing, and banners for this game alone are not for it
  BannerData banner;
  bool isDataSet = false;
};
