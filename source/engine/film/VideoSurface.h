#pragma once

#include <memory>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

class AudioClip;
class Camera;
class FilmReader;

// Shows a film on the SpriteRenderer or Image of its object. To keep the film in time with a song, call Show with the song's
// time in each frame. Otherwise call Play: the film then plays by itself, together with the object's AudioSource if there is
// one.
//
// The film is NAME.mp4; its sound is an AudioClip of the same name. If the film can't be shown, that is logged once, and the
// game goes on without it.
class VideoSurface : public Component {
 public:
  VideoSurface();
  ~VideoSurface() override;

  std::string video;                 // the film's resource name
  float startTime = 0, endTime = 0;  // the part to play, in seconds; if endTime is 0, up to the film's end
  bool playsOnEnable = false;
  bool loop = false;
  glm::vec4 cut{0, 0, 1, 1};  // visible part of the frames: left, top, right, bottom, 0 to 1
  Ref<Camera> camera;         // if set, the film fills this camera's whole view

  Event<> onStarted;
  Event<> onEnded;  // also raised if a film that was started with Play can't be shown

  void Load();                                        // loads the film in the background, unless it is already loaded
  void Unload();                                      // frees the film's memory; call Load before you show it again
  bool IsReady();                                     // true once the film can be shown, or has failed for good
  double Length() { return IsReady() ? length : 0; }  // seconds from startTime to endTime; 0: not ready, or can't be shown
  bool HasBeenShown();  // true if a browser has shown the whole film while it was loading the game

  AudioClip* Sound() const;  // null if the film is silent

  void Show(double seconds);  // shows the frame that is `seconds` after startTime
  void Play();
  void Pause();
  bool IsPlaying() const { return isPlaying; }  // true after Play, until the film ends or Pause or Show is called

  void OnWake() override;
  void OnEnable() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  static void Describe(Type<VideoSurface>& type);

 private:
  void Fail(const std::string& reason);
  void ShowFrameAt(double seconds);

  std::string loaded;                  // name of the loaded film
  std::unique_ptr<FilmReader> reader;  // null if no film is loaded, or if the film can't be shown
  double loadedAt = 0;                 // value of Clock::real when loading began
  double length = 0;                   // seconds from startTime to endTime; 0 until the film is ready
  double time = 0;                     // time of the frame that is shown, in seconds after startTime
  std::unique_ptr<Sprite> sprite;      // transparent until the film's first frame is decoded
  bool isPlaying = false;
  bool isUnderWay = false;  // true between onStarted and onEnded
};
