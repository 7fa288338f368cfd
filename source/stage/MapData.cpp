#include "stage/MapData.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "engine/film/VideoSurface.h"
#include "engine/sound/AudioClip.h"
#include "stage/AllModLoader.h"
#include "stage/Character.h"
#include "stage/TextScoreBonusEffect.h"
#include "state/LevelController.h"

REGISTER_TYPE(MapData);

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
      .Field("listTick", &MapData::listTick)
      .Field("allModLoader", &MapData::allModLoader)
      .Field("tapArea", &MapData::tapArea)
      .Field("perfectArea", &MapData::perfectArea)
      .Field("shortNote", &MapData::shortNote)
      .Field("longNote", &MapData::longNote)
      .Field("tapEffect", &MapData::tapEffect)
      .Field("textScoreBonusEffect", &MapData::textScoreBonusEffect)
      .Field("healthBarCustom", &MapData::healthBarCustom)
      .Field("timeBarCustom", &MapData::timeBarCustom)
      .Field("animCustomGameOver", &MapData::animCustomGameOver)
      .Field("videoPlayer", &MapData::videoPlayer)
      .Field("isYoutubeVideoOnly", &MapData::isYoutubeVideoOnly)
      .Field("backgroundMusicStart", &MapData::backgroundMusicStart)
      .Field("backgroundMusicEnd", &MapData::backgroundMusicEnd)
      .Field("musicInst", &MapData::musicInst)
      .Field("musicVoice", &MapData::musicVoice)
      .Field("noteDatas", &MapData::noteDatas)
      .Field("noteMappingData", &MapData::noteMappingData)
      .Field("enemyDamage", &MapData::enemyDamage)
      .Field("hpReduceWhenPressWrong", &MapData::hpReduceWhenPressWrong)
      .Field("maxHealth", &MapData::maxHealth)
      .Field("minHPRemainWhenEnemyDamage", &MapData::minHPRemainWhenEnemyDamage)
      .Action("ChangeMyPlayerInMap", &MapData::ChangeMyPlayerInMap)
      .Action("ChangeOpPlayerInMap", &MapData::ChangeOpPlayerInMap)
      .Action("ChangeGirlfriendInMap", &MapData::ChangeGirlfriendInMap);
}

std::vector<Ref<Character>> MapData::WithTag(const std::string& noteTag, const std::vector<Ref<Character>>& characters,
                                             const Ref<Character>& main) {
  std::vector<Ref<Character>> matching;
  for (const Ref<Character>& character : characters) {
    if (noteTag.empty() || !character) continue;
    if (character->tag == noteTag || std::ranges::count(character->tags, noteTag) > 0) matching.push_back(character);
  }
  return matching.empty() ? std::vector{main} : matching;
}

std::vector<Ref<Character>> MapData::AllCharacters() const {
  std::vector<Ref<Character>> all;
  for (const auto& list : {std::vector{myPlayer, opPlayer, girlFriendPlayer}, myPlayers, opPlayers})
    for (const Ref<Character>& character : list)
      if (character) AddIfMissing(all, *character);
  return all;
}

bool MapData::UsesFilmSound() const { return videoPlayer && !isYoutubeVideoOnly && !musicInst && videoPlayer->Sound(); }

void MapData::SwapCharacter() {
  if (isAllowSwapPosition && myPlayer && opPlayer) SwapCharacter(*myPlayer, *opPlayer, false);
  std::swap(myPlayer, opPlayer);
  std::swap(myPlayers, opPlayers);
  for (const Ref<Character>& character : {myPlayer, opPlayer})
    if (character) character->isSwapCharacter = isAllowSwapPosition && LevelController::ins->isSwapCharacter;
}

namespace {

// Position, size and parent of a character, for another character that takes its place.
struct Place {
  explicit Place(const Character& character)
      : foot(character.GetFootPosition()),
        order(character.GetSortingOrder()),
        parent(character.Object().Parent()),
        scale(character.Object().scale) {}

  void Take(Character& character, glm::vec2 newScale) const {
    character.Object().SetParent(parent, SceneObject::Keep::LOCAL_PLACE);
    character.SetPosition(foot);
    character.Object().scale = {newScale, 0};
    character.SetSortingOrder(order);
  }

  glm::vec3 foot;
  int order;
  SceneObject* parent;
  glm::vec2 scale;
};

}  // namespace

void MapData::SwapCharacter(Character& a, Character& b, bool useSelectionScale) {
  const Place placeOfA(a), placeOfB(b);
  const glm::vec2 mirror(-1, 1);
  if (!useSelectionScale) {
    placeOfB.Take(a, placeOfA.scale * mirror);
    placeOfA.Take(b, placeOfB.scale * mirror);
    return;
  }
  const bool lookTheSameWay = a.isBoyfriendTemplate == b.isBoyfriendTemplate;
  const float ratio = a.characterSelectionScale / b.characterSelectionScale;
  placeOfB.Take(a, placeOfB.scale * ratio * (lookTheSameWay ? glm::vec2(1) : mirror));
  placeOfA.Take(b, placeOfA.scale / ratio * (lookTheSameWay ? mirror : glm::vec2(1)));
}

void MapData::AddTick(MusicController& music) {
  for (const Ref<Character>& character : AllCharacters()) character->FollowBeat(music.onBPMTick);
  AddIfMissing(music.listTick, Object());
  for (const Ref<SceneObject>& object : listTick)
    if (object) AddIfMissing(music.listTick, *object);
}

void MapData::RemoveTick(MusicController& music) {
  for (const Ref<Character>& character : AllCharacters()) music.onBPMTick.Remove(character.get(), &Character::Idle);
  std::erase(music.listTick, &Object());
  for (const Ref<SceneObject>& object : listTick) std::erase(music.listTick, object);
}

// --- replacing characters during a song ------------------------------------------------------------------------------

void MapData::ChangeMyPlayerInMap(Ref<SceneObject> character) {
  const bool isSwapped = LevelController::ins->isSwapCharacter;
  if (ChangeInMap("ChangeMyPlayerInMap", character, isSwapped ? opPlayer : myPlayer)) onSingersChanged.Raise();
}

void MapData::ChangeOpPlayerInMap(Ref<SceneObject> character) {
  const bool isSwapped = LevelController::ins->isSwapCharacter;
  if (ChangeInMap("ChangeOpPlayerInMap", character, isSwapped ? myPlayer : opPlayer)) onSingersChanged.Raise();
}

void MapData::ChangeGirlfriendInMap(Ref<SceneObject> character) {
  ChangeInMap("ChangeGirlfriendInMap", character, girlFriendPlayer);
}

// Assigns the character on `object` to `place`, which is a field such as myPlayer. Returns false if nothing was changed.
bool MapData::ChangeInMap(const char* operation, const Ref<SceneObject>& object, Ref<Character>& place) {
  if (!object || !MusicController::ins) return false;
  Log::Info("{} {}", operation, object->name);
  auto* character = object->Get<Character>();
  if (!character) {
    // The warning is Vietnamese for "Can't change the character - check again - null".
    Log::Warning("Doi nhan vat khong thanh cong - kiem tra lai - null");
    return false;
  }
  place = character;
  character->FollowBeat(MusicController::ins->onBPMTick);
  return true;
}
