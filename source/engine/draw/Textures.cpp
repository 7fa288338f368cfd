#include "engine/draw/Textures.h"

#include <SDL.h>
#include <SDL_image.h>
#include <SDL_opengles2.h>

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/base/Background.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/film/FilmFrame.h"

static constexpr uint64_t FRAMES_KEPT = 600;  // how long an unused texture stays loaded: ten seconds at 60 frames a second
static constexpr uint64_t FRAMES_TO_SETTLE = 30;

Textures::Textures() {
  constexpr int SIZE = 4;
  const int white = Create(SIZE, SIZE);
  Update(white, 0, 0, SIZE, SIZE, std::vector<uint32_t>(SIZE * SIZE, 0xffffffff));
  placeholder = CreateCheckPattern();
}

Textures::~Textures() { SetRenderer(nullptr); }

int Textures::Add(Page page) {
  if (freePages.empty()) {
    pages.push_back(std::move(page));
    return static_cast<int>(pages.size()) - 1;
  }
  const int number = freePages.back();
  freePages.pop_back();
  pages[static_cast<size_t>(number)] = std::move(page);
  return number;
}

int Textures::Create(int width, int height) {
  Page page;
  page.width = width;
  page.height = height;
  page.pixels.resize(static_cast<size_t>(width) * static_cast<size_t>(height));
  return Add(std::move(page));
}

int Textures::CreateCheckPattern() {
  constexpr int SIZE = 32, CELL = 8;
  constexpr uint32_t MAGENTA = 0xffff00ff, BLACK = 0xff000000;
  std::vector<uint32_t> pixels(SIZE * SIZE);
  for (int i = 0; i < SIZE * SIZE; ++i)
    pixels[static_cast<size_t>(i)] = (i % SIZE / CELL + i / SIZE / CELL) % 2 ? BLACK : MAGENTA;
  const int page = Create(SIZE, SIZE);
  Update(page, 0, 0, SIZE, SIZE, pixels);
  return page;
}

int Textures::AddFile(std::filesystem::path file) {
  Page page;
  page.file = std::move(file);
  return Add(std::move(page));
}

void Textures::Update(int number, int x, int y, int width, int height, std::span<const uint32_t> pixels) {
  Page& page = pages.at(static_cast<size_t>(number));
  for (int row = 0; row < height; ++row) {
    const auto line = pixels.subspan(static_cast<size_t>(row) * static_cast<size_t>(width), static_cast<size_t>(width));
    std::ranges::copy(line, page.pixels.begin() + (y + row) * page.width + x);
  }
  page.changed.Add(y, y + height);
}

void Textures::Show(int number, std::shared_ptr<const FilmFrame> frame) {
  Page& page = pages.at(static_cast<size_t>(number));
  if (page.frame == frame) return;
  if (!page.frame || page.frame->width != frame->width || page.frame->height != frame->height) Release(page);
  page.frame = std::move(frame);
  page.changed.Add(0, page.frame->height);
}

void Textures::Destroy(int number) {
  Page& page = pages.at(static_cast<size_t>(number));
  Release(page);
  page = {};
  freePages.push_back(number);
}

void Textures::Release(Page& page) {
  if (page.texture) SDL_DestroyTexture(std::exchange(page.texture, nullptr));
}

void Textures::SetRenderer(SDL_Renderer* newRenderer) {
  for (Page& page : pages) Release(page);
  firstFrame = frame + 1;  // the next frame waits for all the textures that it shows
  renderer = newRenderer;
}

// Makes mipmaps, which keep pictures from flickering when they are shown small. SDL can't, so this calls OpenGL.
static void MakeSmallerVersions(SDL_Texture* texture) {
  const auto generate = reinterpret_cast<PFNGLGENERATEMIPMAPPROC>(SDL_GL_GetProcAddress("glGenerateMipmap"));
  const auto set = reinterpret_cast<PFNGLTEXPARAMETERIPROC>(SDL_GL_GetProcAddress("glTexParameteri"));
  if (!generate || !set || SDL_GL_BindTexture(texture, nullptr, nullptr) != 0) return;
  generate(GL_TEXTURE_2D);
  set(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  SDL_GL_UnbindTexture(texture);
}

// Uploads a new texture as a whole, and later only the rows that have changed. For example, a new letter only changes a few
// rows of a large texture.
void Textures::Upload(Page& page, const void* pixels, int width, int height) {
  if (!page.texture) {
    page.texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!page.texture) return Log::Error("can't create a texture of {} x {} pixels: {}", width, height, SDL_GetError());
    SDL_SetTextureBlendMode(page.texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
    page.changed.Add(0, height);
  }
  const Rows rows = std::exchange(page.changed, {});
  const SDL_Rect area = {0, rows.top, width, rows.bottom - rows.top};
  SDL_UpdateTexture(page.texture, &area, static_cast<const uint32_t*>(pixels) + rows.top * width, width * 4);
  MakeSmallerVersions(page.texture);
}

// Uploads a frame of a film, without converting its pixels first. Such a texture has no mipmaps.
void Textures::UploadFrame(Page& page) {
  if (!page.texture) {
    page.texture = page.frame->MakeTexture(renderer);
    if (!page.texture) return Log::Error("can't create a texture for a film: {}", SDL_GetError());
    SDL_SetTextureBlendMode(page.texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
  }
  page.frame->UploadTo(page.texture);
  page.changed = {};
}

struct Textures::Sheet {
  explicit Sheet(std::filesystem::path file) : file(std::move(file)) {}
  ~Sheet() { SDL_FreeSurface(pixels); }
  void Read();

  const std::filesystem::path file;
  SDL_Surface* pixels = nullptr;
  std::string error;
  std::shared_ptr<BackgroundTask> reading;
};

// Reads the file; may be called on any thread. SDL stores an error message for each thread, which must be freed with
// SDL_TLSCleanup when the thread ends.
void Textures::Sheet::Read() {
  struct EndOfThread {
    ~EndOfThread() { SDL_TLSCleanup(); }
  };
  thread_local const EndOfThread end;
  SDL_Surface* read = IMG_Load(file.c_str());
  pixels = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
  if (!pixels) error = SDL_GetError();
  SDL_FreeSurface(read);
}

void Textures::BeginToRead(Page& page) {
  if (page.sheet) return;
  page.sheet = std::make_shared<Sheet>(page.file);
  page.sheet->reading = RunInBackground([wanted = std::weak_ptr(page.sheet)] {
    if (const auto sheet = wanted.lock()) sheet->Read();
  });
}

void Textures::UploadSheet(Page& page) {
  const std::shared_ptr<Sheet> sheet = std::exchange(page.sheet, nullptr);
  sheet->reading->Finish();
  if (sheet->pixels) return Upload(page, sheet->pixels->pixels, sheet->pixels->w, sheet->pixels->h);
  const Page& check = pages[static_cast<size_t>(placeholder)];
  Log::Error("{}: {}", page.file.string(), sheet->error);
  Upload(page, check.pixels.data(), check.width, check.height);
}

// Files that are first needed in the same frame are read in parallel.
void Textures::Prepare(const std::set<int>& seen, const std::vector<int>& covered, bool mayComeLate) {
  ++frame;
  std::vector<Page*> absent;
  bool isAnyComing = false;
  const auto look = [&](int number) {
    Page& page = pages.at(static_cast<size_t>(number));
    page.lastFrame = frame;
    if (page.file.empty() && (!page.texture || !page.changed.IsEmpty()))
      page.frame ? UploadFrame(page) : Upload(page, page.pixels.data(), page.width, page.height);
    if (page.file.empty() || page.texture) return;
    const DownloadState arrival = page.sheet ? DownloadState::READY : Fetch(page.file);
    if (arrival == DownloadState::FAILED) page.failedFrame = frame;
    if (arrival == DownloadState::LOADING && page.failedFrame < firstFrame) isAnyComing = true;
    if (arrival != DownloadState::READY) return;  // not downloaded yet; tried again in the next frame
    BeginToRead(page);
    absent.push_back(&page);
  };
  const auto isReady = [](const Page* page) { return page->sheet->reading->IsDone(); };
  std::ranges::for_each(seen, look);
  const bool wasSceneWaiting = isSceneWaiting;
  const bool isNew = wasSceneWaiting || frame <= firstFrame + FRAMES_TO_SETTLE;
  isSceneWaiting = isAnyComing && isNew;
  const bool waits = !mayComeLate || frame <= firstFrame || (wasSceneWaiting && !isSceneWaiting);
  for (Page* page : std::exchange(absent, {}))
    if (waits || isReady(page)) UploadSheet(*page);
  const auto isBeingRead = [this](int number) { return pages[static_cast<size_t>(number)].sheet != nullptr; };
  areVisibleLoaded = !isAnyComing && std::ranges::none_of(seen, isBeingRead);
  std::ranges::for_each(covered, look);
  areAllDownloaded = !isAnyComing;
  areCoveredLoaded = absent.empty() && areAllDownloaded;
  const auto ready = std::ranges::find_if(absent, isReady);
  if (ready != absent.end()) UploadSheet(**ready);
  ReleaseUnused();
}

// Releases at most one texture per frame, so that no frame takes long. Textures of the previous scene are kept for a moment,
// because the new scene may need them too.
void Textures::ReleaseUnused() {
  for (Page& page : pages) {
    if (page.lastFrame < firstFrame) page.sheet = nullptr;  // drops a file that was read for an earlier scene
    if (page.file.empty() || !page.texture) continue;
    const bool isOfEarlierScene = page.lastFrame < firstFrame && firstFrame + FRAMES_TO_SETTLE < frame;
    if (isOfEarlierScene || page.lastFrame + FRAMES_KEPT < frame) return Release(page);
  }
}
