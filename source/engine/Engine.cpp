#include "engine/Engine.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/EngineSettings.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Colliders.h"
#include "engine/touch/Input.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/GlyphCache.h"

Engine* engine = nullptr;

// How far one frame may advance the clocks. LONGEST_FRAME keeps countdowns from jumping after the machine was busy.
// LONGEST_AFTER_LOAD is used after a scene was loaded, so that the scene's animations are seen from the beginning.
static constexpr double LONGEST_FRAME = 1.0 / 3, LONGEST_AFTER_LOAD = 1.0 / 60;  // seconds
static constexpr double INTERRUPTION = 0.5;  // seconds; a longer frame pauses a running song (Sound::onInterrupted)

// Makes the allocator return large blocks to the system as soon as they are freed. Otherwise every thread that has read a
// picture or a sound would keep the memory for later.
static void GiveMemoryBack() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 1 << 18);
#endif
}

struct Engine::Services {
  explicit Services(const EngineSettings& settings)
      : random(settings.seed),
        files(settings.data),
        preferences(files),
        resources(settings.content),
        screen(settings),
        sound(settings),
        platform(settings),
        routines(clock),
        glyphs(settings.font) {}

  Clock clock;
  Random random;
  Files files;
  Preferences preferences;
  Resources resources;
  Screen screen;
  Input input;
  Sound sound;
  PlatformServices platform;
  Routines routines;
  Tweens tweens;
  Animations animations;
  Contacts contacts;
  GlyphCache glyphs;
  Canvases canvases;
  World world;
  Scenes scenes;
  double fixedTimeOwed = 0;
};

Engine::Engine(const EngineSettings& settings)
    : isDevelopment(settings.isDevelopment),
      isMobile(settings.isMobile),
      services((engine = this, std::make_unique<Services>(settings))),
      clock(services->clock),
      random(services->random),
      files(services->files),
      preferences(services->preferences),
      resources(services->resources),
      screen(services->screen),
      input(services->input),
      sound(services->sound),
      platform(services->platform),
      routines(services->routines),
      tweens(services->tweens),
      animations(services->animations),
      contacts(services->contacts),
      glyphs(services->glyphs),
      canvases(services->canvases),
      world(services->world),
      scenes(services->scenes) {
  GiveMemoryBack();
}

Engine::~Engine() {
  isQuitting = true;
  world.NotifyQuit();
  preferences.Save();
  world.DestroyEverything();
  services.reset();
  engine = nullptr;
}

// Everything that happens in a frame, in order.
void Engine::RunFrame(double elapsed) {
  const double seconds = std::min(elapsed, LONGEST_FRAME);
  if (elapsed > INTERRUPTION && !scenes.HasJustBegun() && !scenes.IsLoading()) sound.HandleInterruption();
  clock.Advance(seconds, scenes.HasJustBegun() ? LONGEST_AFTER_LOAD : LONGEST_FRAME);
  sound.Step(seconds);
  scenes.Step();
  if (screen.GetTextures().IsSceneWaiting()) input.Cancel();  // the new scene isn't visible yet, so it can't be touched
  input.Step();
  platform.Step();
  world.RunStarts();
  const float frameDelta = clock.delta;
  for (services->fixedTimeOwed += frameDelta; services->fixedTimeOwed >= Clock::STEP;
       services->fixedTimeOwed -= Clock::STEP) {
    clock.delta = Clock::STEP;
    world.RunFixedUpdates();
    contacts.Step();
    routines.Step(Wait::Phase::FIXED_STEP);
  }
  clock.delta = frameDelta;
  world.RunUpdates();
  routines.Step(Wait::Phase::FRAME);
  tweens.Step(clock);
  animations.Step(clock);
  world.RunLateUpdates();
  world.RunStarts();  // starts components that were added in this frame, before they are first drawn
  canvases.Step();
  world.DestroyPending();
  screen.Draw();
  routines.Step(Wait::Phase::END_OF_FRAME);
  preferences.Step(seconds);
}

void Engine::Pause(bool paused) {
  if (paused) input.Cancel();
  sound.SetPaused(paused);
  world.NotifyPause(paused);
  if (paused) preferences.Save();
}
