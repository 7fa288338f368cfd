#include "hud/LosersFace.h"

#include "engine/ui/Graphic.h"
#include "stage/Character.h"
#include "stage/MapData.h"

REGISTER_TYPE(LosersFace);

void LosersFace::OnEnable() {
  if (!MapData::ins) return;
  const Ref<Character>& singer = isPartner ? MapData::ins->girlFriendPlayer : MapData::ins->myPlayer;
  if (singer && singer->portraitLost) Object().Need<Image>().sprite = singer->portraitLost;
}
