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

// The textures by number. Those of packed pictures are read when something on them is first drawn and given back when
// nothing has been for a while; others (letters, downloaded pictures) belong to whoever made them.
class Textures {
 public:
  static constexpr int WHITE = 0;  // one white pixel, for plain shapes

  Textures();
  ~Textures();

  int Create(int width, int height);                                                             // transparent
  void Update(int page, int x, int y, int width, int height, std::span<const uint32_t> pixels);  // R, G, B, A
  void Show(int page, std::shared_ptr<const FilmFrame> frame);  // in place of what was there
  void Destroy(int page);
  int AddFile(std::filesystem::path file);  // a sheet of packed pictures
  int Missing() const { return missing; }   // a magenta check pattern, which nobody overlooks

  // The screen's side: where textures live now (null: nowhere), what the coming frame needs, and what will be seen once
  // nothing covers it any more: one of those is made ready in each frame. Where pictures may come late, only the first
  // frame of a scene waits for them: later on, a song that halts would be worse than a picture that is missing for a moment.
  void SetRenderer(SDL_Renderer* newRenderer);
  void Prepare(const std::set<int>& seen, const std::vector<int>& covered, bool mayComeLate);
  bool IsCoveredReady() const { return isCoveredReady; }  // so that it can be uncovered without a halt
  bool IsAwaited() const { return isAwaited; }            // a new scene, which can't be shown before its pictures have come
  bool IsWhole() const { return isWhole; }                // nothing seen is on its way, from a server or a file
  bool IsComplete() const { return isComplete; }          // nothing seen or covered is on its way from a server
  void BeginScene() { firstFrame = frame + 1; }           // sheets that only the one before needed are soon given back
  SDL_Texture* Get(int page) const {                      // null: not there yet
    return pages[static_cast<size_t>(page)].texture;
  }
  bool IsThere(int page) const { return Get(page) || pages[static_cast<size_t>(page)].file.empty(); }

 private:
  struct Sheet;  // a file while it is read
  struct Rows {
    int top = std::numeric_limits<int>::max(), bottom = 0;  // none
    bool IsEmpty() const { return top >= bottom; }
    void Add(int first, int end) { top = std::min(top, first), bottom = std::max(bottom, end); }
  };
  struct Page {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;            // of one that was made here; files are read again when they are needed
    std::shared_ptr<const FilmFrame> frame;  // of one that shows a film
    std::filesystem::path file;
    std::shared_ptr<Sheet> sheet;
    SDL_Texture* texture = nullptr;
    Rows changed;  // what the texture doesn't have yet
    uint64_t lastFrame = 0;
    uint64_t lostFrame = 0;  // when it last didn't come: a scene doesn't wait for it a second time
  };
  int Add(Page page);
  int CreateCheck();
  void Upload(Page& page, const void* pixels, int width, int height);
  void UploadFrame(Page& page);
  void BeginToRead(Page& page);
  void UploadSheet(Page& page);
  void GiveBack(Page& page);
  void GiveBackUnused();

  SDL_Renderer* renderer = nullptr;
  std::vector<Page> pages;
  std::vector<int> freePages;
  uint64_t frame = 0;
  uint64_t firstFrame = 0;  // of the scene
  bool isCoveredReady = true;
  bool isAwaited = false;
  bool isWhole = true;
  bool isComplete = true;
  int missing = 0;
};
