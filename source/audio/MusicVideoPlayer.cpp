#include "audio/MusicVideoPlayer.h"

REGISTER_TYPE(MusicVideoPlayer);
