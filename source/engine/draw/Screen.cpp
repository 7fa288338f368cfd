#include "engine/draw/Screen.h"

#include <SDL.h>
#include <SDL_image.h>
#include <SDL_opengles2.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <set>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CrossFade.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/PackedPictures.h"
#include "engine/draw/SceneRenderer.h"
#include "engine/draw/Textures.h"

static constexpr float WIDEST = 3.0f / 4;

static_assert(sizeof(DrawVertex) == sizeof(SDL_Vertex) && offsetof(DrawVertex, texture) == offsetof(SDL_Vertex, tex_coord));

// The part of Screen that uses SDL. Without a window, SDL's renderer is only created when the first screenshot is saved.
struct Screen::Backend {
  explicit Backend(const EngineSettings& settings)
      : title(settings.title),
        hasWindow(settings.hasWindow),
        backdrop(settings.backdrop),
        pictures(settings.pictures, textures) {}
  ~Backend() { Close(); }

  static int OnEvent(void* backend, SDL_Event* event);
  bool Open();
  void FitDisplay();
  void Create(int samples, uint32_t kind);
  void Prepare();
  void DrawBatches();
  void Close();

  const std::string title;
  const bool hasWindow;
  const Backdrop backdrop;
  int windowWidth = 0, windowHeight = 0;  // in pixels
  Textures textures;
  PackedPictures pictures;
  SceneRenderer sceneRenderer;
  DrawList list;
  const std::vector<DrawList::Batch>* batches = nullptr;
  CrossFade before;
  bool isDissolving = false;  // Dissolve() was called since the last frame
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;
  int refreshes = 1;  // how many times the display refreshes during one frame of the game
  std::atomic<bool> hasLostTextures = false;
};

// Sets a flag when all textures are lost: a phone may discard them while the game is in the background.
int Screen::Backend::OnEvent(void* backend, SDL_Event* event) {
  if (event->type == SDL_RENDER_DEVICE_RESET) static_cast<Backend*>(backend)->hasLostTextures = true;
  return 0;
}

// Whether OpenGL runs on the CPU. Multisampling would then take longer than the rest of a frame.
static bool DrawsInSoftware() {
  const auto textOf = reinterpret_cast<PFNGLGETSTRINGPROC>(SDL_GL_GetProcAddress("glGetString"));
  const auto* name = textOf ? reinterpret_cast<const char*>(textOf(GL_RENDERER)) : nullptr;
  const std::string_view chip = name ? name : "";
  constexpr std::string_view IN_SOFTWARE[] = {"llvmpipe", "softpipe", "SwiftShader"};
  return std::ranges::any_of(IN_SOFTWARE, [&](std::string_view known) { return chip.find(known) != chip.npos; });
}

bool Screen::Backend::Open() {
  if (renderer) return true;
  if (!hasWindow) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen,dummy");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");  // starts in half the time of "opengl"
  }
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return Log::Error("can't open a display: {}", SDL_GetError()), false;
  // Without a display, SDL would draw offscreen: the game would run unseen, and nobody could close it.
  if (hasWindow && !SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
    return Log::Error("can't open a display: none was found"), false;
  FitDisplay();
  // Samples per pixel, for smooth edges. Phones use 0: their pixels are too small to show a difference, and samples would
  // slow down cheap phones in every frame. A game without a window uses 0, too: it only draws screenshots, which look the
  // same either way.
  const int smoothEdges = hasWindow && !engine->isMobile ? 4 : 0;
  for (const int samples : {smoothEdges, 0})
    if (!renderer) Create(samples, SDL_RENDERER_ACCELERATED);
  if (renderer && smoothEdges > 0 && DrawsInSoftware()) Create(0, SDL_RENDERER_ACCELERATED);
  if (!renderer) Create(0, SDL_RENDERER_SOFTWARE);
  if (!renderer) return Log::Error("can't create a renderer: {}", SDL_GetError()), false;
  if (SDL_GL_GetCurrentContext()) SDL_GL_LoadLibrary(nullptr);  // keeps the GL library loaded for the next renderer
  textures.SetRenderer(renderer);
  SDL_AddEventWatch(OnEvent, this);
  return true;
}

// Shrinks the window if it and its title bar don't fit the free part of the desktop. The window keeps its proportions.
void Screen::Backend::FitDisplay() {
  constexpr int TITLE_BAR = 40;
  SDL_Rect free;
  if (!hasWindow || SDL_GetDisplayUsableBounds(0, &free) != 0) return;
  const double part = std::min({1.0, double(free.w) / windowWidth, double(free.h - TITLE_BAR) / windowHeight});
  windowWidth = std::max(1, static_cast<int>(windowWidth * part));
  windowHeight = std::max(1, static_cast<int>(windowHeight * part));
}

void Screen::Backend::Create(int samples, uint32_t kind) {
  Close();
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // no depth buffer: everything is drawn from back to front
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, windowWidth, windowHeight,
                            hasWindow ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
  if (window) renderer = SDL_CreateRenderer(window, -1, kind | (hasWindow ? SDL_RENDERER_PRESENTVSYNC : 0));
}

void Screen::Backend::Close() {
  SDL_DelEventWatch(OnEvent, this);
  before.Release();
  textures.SetRenderer(nullptr);
  if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
}

Screen::Screen(const EngineSettings& settings) : backend(std::make_unique<Backend>(settings)) {
  Resize(settings.width, settings.height);
  if (!settings.hasWindow) return;
  if (!backend->Open()) throw std::runtime_error("the game can't open its window");
  // Now that the window is open, Resize ignores these values and takes the window's real size in pixels, which is larger on
  // a high-density display.
  Resize(settings.width, settings.height);
  if (SDL_Surface* icon = IMG_Load(settings.icon.c_str())) {
    SDL_SetWindowIcon(backend->window, icon);
    SDL_FreeSurface(icon);
  }
}

Screen::~Screen() = default;

Textures& Screen::GetTextures() { return backend->textures; }

// A full-screen cover may be removed once the pictures behind it are loaded, so that nobody sees a stutter. Without a
// window, nobody could see one, so the cover may always be removed.
bool Screen::CanRemoveCover() const { return !backend->hasWindow || backend->textures.AreCoveredLoaded(); }
const DrawList& Screen::LastFrame() const { return backend->list; }

void Screen::Resize(int windowWidth, int windowHeight) {
  backend->windowWidth = std::max(windowWidth, 1);
  backend->windowHeight = std::max(windowHeight, 1);
  if (backend->hasWindow && backend->renderer)
    SDL_GetRendererOutputSize(backend->renderer, &backend->windowWidth, &backend->windowHeight);
  else
    backend->Close();
  height = backend->windowHeight;
  width = std::min(backend->windowWidth, std::max(1, static_cast<int>(std::lround(WIDEST * height))));
}

// Sets the frame rate: one frame per refresh of the display, up to 100 a second. On a faster display, each frame stays for
// two or more refreshes, because some movements in the game are tuned for 60 frames a second.
double Screen::MatchRefreshRate() {
  constexpr double USUAL = 60, MOST = 100;
  SDL_DisplayMode display{};
  SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(backend->window), &display);
  const double rate = std::max<double>(display.refresh_rate, USUAL);
  const int refreshes = static_cast<int>(std::ceil(rate / MOST));
  if (std::exchange(backend->refreshes, refreshes) != refreshes) SDL_GL_SetSwapInterval(refreshes);
  return refreshes / rate;
}

glm::vec2 Screen::WindowSize() const { return {backend->windowWidth, backend->windowHeight}; }
int Screen::MarginWidth() const { return (backend->windowWidth - width) / 2; }

// When a phone is held sideways, its notches may lie in the margins beside the game. If a notch reaches into the game, only
// that part of the notch is left out of the safe area.
glm::vec4 Screen::SafeArea() const {
  const float left = std::max(notches.x - MarginWidth(), 0.0f), right = std::max(notches.z - MarginWidth(), 0.0f);
  return {left, notches.y, width - left - right, height - notches.y - notches.w};
}

glm::vec2 Screen::WindowToViewport(glm::vec2 point) const {
  int pointsWide = backend->windowWidth;
  if (backend->window) SDL_GetWindowSize(backend->window, &pointsWide, nullptr);
  point *= static_cast<float>(backend->windowWidth) / std::max(pointsWide, 1);
  return {point.x - MarginWidth(), height - point.y};
}

void Screen::Compose() {
  backend->isDissolving = false;
  backend->list.screen = {width, height};
  backend->list.textures = backend->hasWindow ? &backend->textures : nullptr;
  backend->sceneRenderer.Draw(backend->list);
  backend->batches = &backend->list.BuildBatches(height);
}

void Screen::Dissolve(std::optional<glm::vec4> area) {
  if (!backend->renderer || !backend->batches) return;
  if (backend->textures.IsSceneWaiting()) return;  // the new scene isn't visible yet, so there is nothing to fade
  if (!std::exchange(backend->isDissolving, true)) {
    if (!backend->hasWindow) backend->Prepare();  // without a window, Draw() hasn't loaded the textures
    backend->before.Capture(backend->renderer, {width, height}, [this] { backend->DrawBatches(); });
  }
  const glm::ivec4 part = area.value_or(glm::vec4(0, 0, width, height));
  backend->before.AddArea({part.x, height - part.w, part.z - part.x, part.w - part.y});
}

void Screen::EndDissolve() { backend->before.Release(); }

void Screen::Draw() {
  Compose();
  if (backend->hasWindow && backend->renderer && Render()) SDL_RenderPresent(backend->renderer);
  const Textures& textures = backend->textures;
  if (!textures.IsSceneWaiting()) backend->before.Step(engine->clock.realDelta, textures.AreVisibleLoaded());
}

void Screen::Backend::Prepare() {
  if (hasLostTextures.exchange(false)) before.Release(), textures.SetRenderer(renderer);
  std::set<int> pages;
  for (const DrawList::Batch& batch : *batches) pages.insert(batch.page);
  textures.Prepare(pages, list.CoveredPages(), hasWindow);
}

void Screen::Backend::DrawBatches() {
  const Camera* camera = Camera::Main();
  const uint32_t background = PackColor(camera ? camera->background : Camera::NIGHT);
  SDL_SetRenderDrawColor(renderer, background & 0xff, background >> 8 & 0xff, background >> 16 & 0xff, 0xff);
  SDL_RenderClear(renderer);  // clears the whole window: on phones, that is much faster than filling the game's part of it
  for (const DrawList::Batch& batch : *batches) {
    SDL_Texture* texture = textures.Get(batch.page);
    if (!texture) continue;
    SDL_RenderGeometry(renderer, texture, reinterpret_cast<const SDL_Vertex*>(batch.vertices.data()),
                       static_cast<int>(batch.vertices.size()), batch.indices.data(),
                       static_cast<int>(batch.indices.size()));
  }
}

// Returns false while a new scene still waits for its pictures. The previous scene then stays on the screen.
bool Screen::Render() {
  SDL_Renderer* renderer = backend->renderer;
  backend->Prepare();
  if (backend->textures.IsSceneWaiting()) return false;

  const SDL_Rect game = {MarginWidth(), 0, width, height};
  SDL_RenderSetViewport(renderer, &game);
  backend->DrawBatches();
  backend->before.Draw(renderer);
  SDL_RenderSetViewport(renderer, nullptr);
  if (backend->windowWidth > width) {
    backend->backdrop.DrawMargin(renderer, game.x, 0, height);
    backend->backdrop.DrawMargin(renderer, game.x + width, backend->windowWidth, height);
  }
  return true;
}

bool Screen::SaveScreenshot(const std::filesystem::path& file) {
  if (!backend->Open()) return false;
  Compose();
  Render();
  SDL_Surface* picture =
      SDL_CreateRGBSurfaceWithFormat(0, backend->windowWidth, backend->windowHeight, 24, SDL_PIXELFORMAT_RGB24);
  std::error_code ignored;
  std::filesystem::create_directories(file.parent_path(), ignored);
  const bool isSaved =
      SDL_RenderReadPixels(backend->renderer, nullptr, picture->format->format, picture->pixels, picture->pitch) == 0 &&
      IMG_SavePNG(picture, file.c_str()) == 0;
  if (!isSaved) Log::Error("{} can't be written: {}", file.string(), SDL_GetError());
  SDL_FreeSurface(picture);
  return isSaved;
}
