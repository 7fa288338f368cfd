#include "stage/MapData.h"

#include <algorithm>

#include "hud/TextScoreBonusEffect.h"
#include "stage/Character.h"

static std::vector<Ref<Character>> WhoSings(const std::vector<Ref<Character>>& others, const Ref<Character>& main,
                                            const std::string& tag) {
  std::vector<Ref<Character>> found;
  if (!tag.empty())
    std::ranges::copy_if(others, std::back_inserter(found), [&](const Ref<Character>& other) {
      return other && (other->tag == tag || std::ranges::find(other->tags, tag) != other->tags.end());
    });
  if (found.empty() && main) found.push_back(main);
  return found;
}

std::vector<Ref<Character>> MapData::GetMyPlayer(const std::string& tag) const { return WhoSings(myPlayers, myPlayer, tag); }
std::vector<Ref<Character>> MapData::GetOpPlayer(const std::string& tag) const { return WhoSings(opPlayers, opPlayer, tag); }
std::vector<Ref<Character>> MapData::GetGirlFriendPlayer(const std::string& tag) const {
  return WhoSings(girlFriendPlayers, girlFriendPlayer, tag);
}

void MapData::SwapCharacter() {
  std::swap(myPlayer, opPlayer);
  std::swap(myPlayers, opPlayers);
}

void MapData::Describe(Type<MapData>& type) {
  type.Field("myPlayer", &MapData::myPlayer)
      .Field("opPlayer", &MapData::opPlayer)
      .Field("girlFriendPlayer", &MapData::girlFriendPlayer)
      .Field("myPlayers", &MapData::myPlayers)
      .Field("opPlayers", &MapData::opPlayers)
      .Field("girlFriendPlayers", &MapData::girlFriendPlayers)
      .Field("isAllowChangeCharacter", &MapData::isAllowChangeCharacter)
      .Field("isAllowSwapPosition", &MapData::isAllowSwapPosition)
      .Field("listStartAnimation", &MapData::listStartAnimation)
      .Field("listEndAnimation", &MapData::listEndAnimation)
      .Field("listLoseAnimation", &MapData::listLoseAnimation)
      .Field("backgroundMusicStart", &MapData::backgroundMusicStart)
      .Field("backgroundMusicEnd", &MapData::backgroundMusicEnd)
      .Field("animCustomGameOver", &MapData::animCustomGameOver)
      .Field("listTick", &MapData::listTick)
      .Field("tapArea", &MapData::tapArea)
      .Field("perfectArea", &MapData::perfectArea)
      .Field("shortNote", &MapData::shortNote)
      .Field("longNote", &MapData::longNote)
      .Field("tapEffect", &MapData::tapEffect)
      .Field("textScoreBonusEffect", &MapData::textScoreBonusEffect)
      .Field("healthBarCustom", &MapData::healthBarCustom)
      .Field("timeBarCustom", &MapData::timeBarCustom)
      .Field("musicInst", &MapData::musicInst)
      .Field("musicVoice", &MapData::musicVoice)
      .Field("noteDatas", &MapData::noteDatas)
      .Field("noteMappingData", &MapData::noteMappingData)
      .Field("videoPlayer", &MapData::videoPlayer)
      .Field("isYoutubeVideoOnly", &MapData::isYoutubeVideoOnly)
      .Field("enemyDamage", &MapData::enemyDamage)
      .Field("minHPRemainWhenEnemyDamage", &MapData::minHPRemainWhenEnemyDamage)
      .Field("hpReduceWhenPressWrong", &MapData::hpReduceWhenPressWrong)
      .Field("maxHealth", &MapData::maxHealth);
}
REGISTER_TYPE(MapData);
