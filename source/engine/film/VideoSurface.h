#pragma once

#include <memory>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

class AudioClip;
class Camera;
class FilmReader;

// Shows a film on the SpriteRenderer or Image beside it. Whoever has a clock says in each frame which moment is seen (Show),
// so a film can't part from a song. Without such a clock it plays by itself, together with the AudioSource beside it if
// there is one.
//
// A film's pictures are NAME.mp4, its sound is an AudioClip of the same name. One that can't be shown says so once in the
// log, and nobody waits for it.
class VideoSurface : public Component {
 public:
  VideoSurface();
  ~VideoSurface() override;

  std::string video;                 // its name among the resources
  float startTime = 0, endTime = 0;  // the part of it that is played, in seconds; an end of 0: all the rest
  bool playsOnEnable = false;
  bool loop = false;
  glm::vec4 cut{0, 0, 1, 1};  // what is seen of its pictures: left, top, right, bottom, 0 to 1
  Ref<Camera> camera;         // nothing, or the one whose whole view the film fills

  Event<> onStarted;
  Event<> onEnded;  // or it can't be shown

  void Load();                                        // in the background, unless it has been
  void Unload();                                      // gives back what the film needed; it can't be shown until Load
  bool IsReady();                                     // to be shown, or it never will be
  double Length() { return IsReady() ? length : 0; }  // of the part, in seconds; 0 for what can't be shown

  AudioClip* Sound() const;  // nothing: it is silent

  void Show(double seconds);  // this moment of the part
  void Play();
  void Pause();
  bool IsPlaying() const { return isPlaying; }  // by itself

  void OnWake() override;
  void OnEnable() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  static void Describe(Type<VideoSurface>& type);

 private:
  void Fail(const std::string& reason);
  void ShowMoment(double seconds);

  std::string loaded;                  // its name
  std::unique_ptr<FilmReader> reader;  // nothing: it can't be shown
  double loadedAt = 0;                 // in real time
  double length = 0;                   // once it is ready
  double time = 0;                     // the moment that is seen
  std::unique_ptr<Sprite> sprite;      // transparent until there is something to see
  bool isPlaying = false;              // by itself
  bool isUnderWay = false;             // between onStarted and onEnded
};
