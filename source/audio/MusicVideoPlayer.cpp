#include "audio/MusicVideoPlayer.h"

#include "engine/sound/AudioClip.h"

REGISTER_TYPE(MusicVideoPlayer);
