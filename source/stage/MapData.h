#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

// A stage, and what it brings along for its song.
class MapData : public Component {
 public:
  Ref<AudioClip> musicInst, musicVoice;  // in place of the song's own files
  std::vector<std::string> noteDatas;    // the names of its charts: easy, normal, hard
};
