#include "modes/ballhop/SongSkipball.h"

void SongSkipball::Describe(Type<SongSkipball>& type) {
  type.Field("song", &SongSkipball::song).Field("BPM", &SongSkipball::BPM);
}
REGISTER_TYPE(SongSkipball);
