#pragma once

#include <algorithm>
#include <cstdint>
#include <filesystem>
#include <limits>
#include <memory>
#include <set>
#include <span>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;
struct FilmFrame;

// All textures, by number. Textures of packed pictures are loaded when they are first drawn, and released after a while
// without use. Other textures, such as letters and downloaded pictures, belong to the code that created them.
class Textures {
 public:
  static constexpr int WHITE = 0;  // a white texture, for plain shapes

  Textures();
  ~Textures();

  int Create(int width, int height);                                                             // transparent at first
  void Update(int page, int x, int y, int width, int height, std::span<const uint32_t> pixels);  // RGBA, R in the low byte
  void Show(int page, std::shared_ptr<const FilmFrame> frame);
  void Destroy(int page);
  int AddFile(std::filesystem::path file);         // adds a sheet of packed pictures; returns the texture's number
  int Placeholder() const { return placeholder; }  // shown for a missing picture: a magenta check pattern

  void SetRenderer(SDL_Renderer* newRenderer);  // releases all textures, which belong to the previous renderer
  // Call before each frame is drawn. Loads the textures that the frame shows (`seen`), and one of those that a later frame
  // will need (`covered`; see DrawList::CoveredPages). If `mayComeLate` is set, only the first frame of a scene waits for
  // its textures: during a song, a stutter would be worse than a picture that is missing for a moment.
  void Prepare(const std::set<int>& seen, const std::vector<int>& covered, bool mayComeLate);
  // Whether all textures behind a full-screen cover, such as the loading screen, are loaded.
  bool AreCoveredLoaded() const { return areCoveredLoaded; }
  bool IsSceneWaiting() const { return isSceneWaiting; }  // a new scene isn't visible yet, because it waits for downloads
  bool AreVisibleLoaded() const { return areVisibleLoaded; }  // true once every visible texture has loaded or failed to load
  // Whether all downloads of textures have ended, including those of textures that are still hidden.
  bool AreAllDownloaded() const { return areAllDownloaded; }
  void BeginScene() { firstFrame = frame + 1; }  // textures that only the previous scene needed are soon released
  SDL_Texture* Get(int page) const {             // null: not loaded yet
    return pages[static_cast<size_t>(page)].texture;
  }
  bool IsLoaded(int page) const { return Get(page) || pages[static_cast<size_t>(page)].file.empty(); }

 private:
  struct Sheet;  // reads a texture's file on another thread, and keeps the pixels until they are uploaded
  struct Rows {
    int top = std::numeric_limits<int>::max(), bottom = 0;  // empty
    bool IsEmpty() const { return top >= bottom; }
    void Add(int first, int end) { top = std::min(top, first), bottom = std::max(bottom, end); }
  };
  struct Page {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // only kept for a texture from Create(); others can be read from their files again
    std::shared_ptr<const FilmFrame> frame;  // only for a texture that shows a film
    std::filesystem::path file;
    std::shared_ptr<Sheet> sheet;
    SDL_Texture* texture = nullptr;
    Rows changed;  // rows that still have to be uploaded
    uint64_t lastFrame = 0;
    uint64_t failedFrame = 0;  // the frame in which the download last failed; the scene then stops waiting for this texture
  };
  int Add(Page page);
  int CreateCheckPattern();
  void Upload(Page& page, const void* pixels, int width, int height);
  void UploadFrame(Page& page);
  void BeginToRead(Page& page);
  void UploadSheet(Page& page);
  void Release(Page& page);
  void ReleaseUnused();

  SDL_Renderer* renderer = nullptr;
  std::vector<Page> pages;
  std::vector<int> freePages;
  uint64_t frame = 0;
  uint64_t firstFrame = 0;  // the frame in which the current scene began
  bool areCoveredLoaded = true;
  bool isSceneWaiting = false;
  bool areVisibleLoaded = true;
  bool areAllDownloaded = true;
  int placeholder = 0;
};
