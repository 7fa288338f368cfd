#pragma once

#include <string>

#include "engine/ui/Text.h"
#include "state/WeekBanners.h"

// A place on the screen for a banner that advertises another game. The first place that needs a banner requests the list of
// all banners. Each place then shows one that suits it: preferably a banner meant only for players of this game, otherwise
// one for the story week that the place belongs to, otherwise one for players of all games.
//
// Banners can also advertise story weeks that this game has no songs for. Such weeks are added to the list of weeks
// (WeekSelect).
class BannerAds : public Component, public WeekBanners {
 public:
  std::string id;          // the name of the place: "home-fullscreen", "result-PIER"
  Ref<SceneObject> gShow;  // hidden if there is no banner for this place
  Ref<Image> image, imageBg;
  Ref<Text> text;
  bool isLoadFromServer = true;

  static void OnLaunch();  // forgets the banners, so that they are requested again

  void SetData(const BannerData& data);
  void OnClick();
  void Close();  // called when the player closes the full-screen banner; shows the ad network's own banner again

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<BannerAds>& type);

 private:
  void RequestBanners() const;
  void FindBanner();
  const BannerData* Choose() const;
  static void CollectWeekBanners();
  void Download(const std::string& url, const std::string& file, Ref<Image> target);
  Routine TrackClick(std::string eventName);

  std::string ownGameId;  // the server's id for this game; empty if no banners are wanted
  BannerData banner;
  bool isDataSet = false;
};
