// Packs the pictures of content/art into textures. Each folder gets its own index.json and a few sheets (textures), because
// its pictures are usually shown together. Only folders that have changed are packed again. A broken picture is reported in
// one line and replaced by a magenta check pattern.
//
//   pack-art content/art build/art
#include <SDL.h>
#include <SDL_image.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <span>
#include <sstream>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Numbers.h"

namespace fs = std::filesystem;

namespace {

// Texture pixels per unit of a picture. The canvas is 640 units wide, so a phone that is 1080 pixels wide shows textures at
// exactly their own size, and one that is 540 pixels wide at half their size.
constexpr double DENSITY = 1080.0 / 640;
constexpr int LARGEST_SHEET = 2048;  // pixels; every phone supports this size
constexpr int GAP = 4;               // pixels around a picture: copies of its edge, so that neighbours don't bleed in
constexpr int ALIGNMENT = 4;         // pixels; pictures begin at multiples of it, so that their mipmaps stay exact
constexpr int LARGE = 300 * 300;     // pixels; a picture this large gets its own sheet, which is loaded only when needed
constexpr auto VERSION = "3";        // version of the sheets: change it if the same pictures would now be packed differently

struct Image {
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;  // R, G, B, A from the lowest byte

  Image() = default;
  Image(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height) {}
  uint32_t& At(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
  uint32_t At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
};

struct Picture {
  fs::path file;
  std::string name, text;
  double width = 64, height = 64;  // in the units of the SVG file; the default is for files that can't be read
  Json pivot, border;
  std::set<std::string> mistakes;
  Image image;
  int sheet = 0, x = 0, y = 0;
};

struct Folder {
  std::string name, source;  // `source` is a hash of the pictures' files
  std::vector<Picture> pictures;
};

using Error = std::runtime_error;

std::string ReadFile(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  return std::string(std::istreambuf_iterator<char>(file), {});
}

// --- one picture -----------------------------------------------------------------------------------------------------

Json ReadNumbers(const pugi::xml_node& svg, const char* attribute, size_t count) {
  const std::string text = svg.attribute(attribute).value();
  Json numbers;
  for (size_t start = 0; (start = text.find_first_not_of(' ', start)) != text.npos;) {
    const size_t end = std::min(text.find(' ', start), text.size());
    const auto number = ParseNumber(text.substr(start, end - start));
    if (!number) break;
    numbers.Add(*number);
    start = end;
  }
  if (!text.empty() && numbers.Size() != count) throw Error(fmt::format("{} needs {} numbers", attribute, count));
  return numbers;
}

// Finds elements of an SVG that drawing programs show but the game doesn't.
void FindUnsupportedElements(const pugi::xml_node& svg, std::set<std::string>& found) {
  static const std::set<std::string_view> IGNORED = {"text", "filter", "mask", "clipPath", "use", "style", "image"};
  const auto search = [&](auto& self, const pugi::xml_node& node) -> void {
    const std::string_view kind = node.name();
    if (IGNORED.contains(kind)) found.insert(fmt::format("<{}> is not drawn", kind));
    const bool isGradient = kind == "linearGradient" || kind == "radialGradient";
    if (isGradient && !node.attribute("xlink:href") && !node.attribute("gradientUnits"))
      found.insert("a gradient needs gradientUnits=\"userSpaceOnUse\"");
    for (const pugi::xml_node& child : node.children()) self(self, child);
  };
  search(search, svg);
}

Image Rasterize(pugi::xml_document& document, int width, int height) {
  pugi::xml_node svg = document.child("svg");
  const auto set = [&](const char* name, auto value) {
    svg.remove_attribute(name);
    svg.append_attribute(name) = value;
  };
  if (!svg.attribute("viewBox"))
    set("viewBox", fmt::format("0 0 {} {}", svg.attribute("width").value(), svg.attribute("height").value()).c_str());
  set("width", width);
  set("height", height);
  set("preserveAspectRatio", "none");  // stretched a little, so that it ends at whole pixels
  std::ostringstream text;
  document.save(text, "", pugi::format_raw);
  const std::string bytes = text.str();
  SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  SDL_Surface* surface = IMG_LoadSizedSVG_RW(stream, width, height);
  SDL_RWclose(stream);
  if (!surface) throw Error(IMG_GetError());
  Image image(width, height);
  SDL_ConvertPixels(std::min(width, surface->w), std::min(height, surface->h), surface->format->format, surface->pixels,
                    surface->pitch, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), width * 4);
  SDL_FreeSurface(surface);
  return image;
}

// Makes the outermost pixels transparent, because the edges of a tilted picture are only smooth where it fades out.
void ClearEdge(Image& image, int width) {
  for (int y = 0; y < image.height; ++y)
    for (int x = 0; x < image.width; ++x)
      if (std::min({x, y, image.width - 1 - x, image.height - 1 - y}) < width) image.At(x, y) = 0;
}

int LineOf(const std::string& text, ptrdiff_t offset) {
  return 1 + static_cast<int>(std::count(text.begin(), text.begin() + std::min<ptrdiff_t>(offset, text.size()), '\n'));
}

void ReadPicture(Picture& picture) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(picture.text.data(), picture.text.size());
  if (!result) throw Error(fmt::format("line {}: {}", LineOf(picture.text, result.offset), result.description()));
  const pugi::xml_node svg = document.child("svg");
  const double width = svg.attribute("width").as_double(), height = svg.attribute("height").as_double();
  if (!(width > 0 && height > 0 && width < 1e5 && height < 1e5))
    throw Error("an <svg> with a width and a height is expected");
  picture.width = width;
  picture.height = height;
  picture.pivot = ReadNumbers(svg, "data-pivot", 2);
  picture.border = ReadNumbers(svg, "data-border", 4);
  FindUnsupportedElements(svg, picture.mistakes);
  const double density = std::min(DENSITY, (LARGEST_SHEET - 2 * GAP) / std::max(width, height));
  const auto pixels = [&](double units) { return std::max(1, static_cast<int>(std::lround(units * density))); };
  const double clearEdge = svg.attribute("data-clear-edge").as_double();
  picture.image = Rasterize(document, pixels(width), pixels(height));
  ClearEdge(picture.image, static_cast<int>(std::lround(clearEdge * density)));
}

Image CheckPattern(double width, double height) {
  constexpr uint32_t MAGENTA = 0xffff00ff, BLACK = 0xff000000;
  const auto pixels = [](double units) {
    return std::clamp(static_cast<int>(units * DENSITY), 16, LARGEST_SHEET - 2 * GAP);
  };
  Image image(pixels(width), pixels(height));
  for (int y = 0; y < image.height; ++y)
    for (int x = 0; x < image.width; ++x) image.At(x, y) = (x / 16 + y / 16) % 2 ? BLACK : MAGENTA;
  return image;
}

void Draw(Picture& picture) {
  try {
    ReadPicture(picture);
  } catch (const std::exception& error) {
    picture.mistakes = {error.what()};
    picture.image = CheckPattern(picture.width, picture.height);
  }
}

// --- sheets ----------------------------------------------------------------------------------------------------------

int RoundUp(int length) { return (length + ALIGNMENT - 1) / ALIGNMENT * ALIGNMENT; }
int CellWidth(const Picture& picture) { return RoundUp(picture.image.width + 2 * GAP); }
int CellHeight(const Picture& picture) { return RoundUp(picture.image.height + 2 * GAP); }

// Places the pictures side by side in rows. They must be sorted by height, the tallest first. Returns the total height of
// the rows, and how many pictures fit.
std::pair<int, size_t> FillRows(std::span<Picture* const> pictures, int width) {
  int x = 0, y = 0, rowHeight = 0;
  size_t placed = 0;
  for (Picture* picture : pictures) {
    if (x + CellWidth(*picture) > width) {
      x = 0;
      y += std::exchange(rowHeight, 0);
    }
    if (CellWidth(*picture) > width || y + CellHeight(*picture) > LARGEST_SHEET) break;
    picture->x = x + GAP;
    picture->y = y + GAP;
    x += CellWidth(*picture);
    rowHeight = std::max(rowHeight, CellHeight(*picture));
    ++placed;
  }
  return {y + rowHeight, placed};
}

// Places the pictures on an empty sheet and returns it. Chooses the smallest sheet that holds all of them. If none does,
// chooses the sheet that is filled best, and removes the pictures that aren't on it from `pictures`.
Image ArrangeOnSheet(std::vector<Picture*>& pictures) {
  constexpr int STEP = 16;
  int bestWidth = LARGEST_SHEET;
  double bestScore = 0;
  for (int width = STEP; width <= LARGEST_SHEET; width += STEP) {
    const auto [height, placed] = FillRows(pictures, width);
    double area = 0;
    for (size_t i = 0; i < placed; ++i) area += 1.0 * CellWidth(*pictures[i]) * CellHeight(*pictures[i]);
    const bool holdsAll = placed == pictures.size(), isLarge = width >= LARGEST_SHEET / 2;
    const double filled = area / (1.0 * width * height), score = holdsAll ? 1 + filled : isLarge ? filled : 0;
    if (score > bestScore) bestScore = score, bestWidth = width;
  }
  const auto [height, placed] = FillRows(pictures, bestWidth);
  pictures.resize(placed);
  return Image(bestWidth, height);
}

void CopyInto(const Picture& picture, Image& sheet) {
  const Image& image = picture.image;
  for (int y = -GAP; y < image.height + GAP; ++y)
    for (int x = -GAP; x < image.width + GAP; ++x)
      sheet.At(picture.x + x, picture.y + y) =
          image.At(std::clamp(x, 0, image.width - 1), std::clamp(y, 0, image.height - 1));
}

uint32_t Channel(uint32_t pixel, int shift) { return pixel >> shift & 0xff; }

// Returns the image at half its size. Transparent pixels don't influence the colours.
Image Halve(const Image& image) {
  Image half((image.width + 1) / 2, (image.height + 1) / 2);
  for (int y = 0; y < half.height; ++y) {
    for (int x = 0; x < half.width; ++x) {
      uint32_t sums[4] = {};
      for (int i = 0; i < 4; ++i) {
        const uint32_t pixel = image.At(std::min(2 * x + i % 2, image.width - 1), std::min(2 * y + i / 2, image.height - 1));
        for (int channel = 0; channel < 3; ++channel) sums[channel] += Channel(pixel, channel * 8) * Channel(pixel, 24);
        sums[3] += Channel(pixel, 24);
      }
      if (!sums[3]) continue;
      half.At(x, y) = std::max(1u, sums[3] / 4) << 24;
      for (int channel = 0; channel < 3; ++channel) half.At(x, y) |= sums[channel] / sums[3] << (channel * 8);
    }
  }
  return half;
}

// Gives transparent pixels the colour of the nearest visible ones, because smoothing mixes them in at a picture's edges.
void SpreadColors(Image& image, int levels) {
  if (!levels) return;
  Image half = Halve(image);
  SpreadColors(half, levels - 1);
  for (int y = 0; y < image.height; ++y)
    for (int x = 0; x < image.width; ++x)
      if (uint32_t& pixel = image.At(x, y); !Channel(pixel, 24)) pixel = half.At(x / 2, y / 2) & 0xffffff;
}

// Encodes an image as QOI, which a phone reads four times as fast as PNG.
std::string Encode(const Image& image) {
  std::string out = "qoif";
  const auto add = [&](auto... bytes) { (out.push_back(static_cast<char>(bytes)), ...); };
  for (const int length : {image.width, image.height}) add(length >> 24, length >> 16, length >> 8, length);
  add(4, 0);
  std::array<uint32_t, 64> seen{};
  uint32_t last = 0xff000000;
  int run = 0;
  const auto endRun = [&] {
    if (run > 0) add(0xc0 | (run - 1));
    run = 0;
  };
  for (const uint32_t pixel : image.pixels) {
    if (pixel == last) {
      if (++run == 62) endRun();
      continue;
    }
    endRun();
    const auto [r, g, b, a] = std::array{Channel(pixel, 0), Channel(pixel, 8), Channel(pixel, 16), Channel(pixel, 24)};
    const uint32_t place = (r * 3 + g * 5 + b * 7 + a * 11) % 64;
    const auto change = [&](int shift) { return static_cast<int8_t>(Channel(pixel, shift) - Channel(last, shift)); };
    const int dr = change(0), dg = change(8), db = change(16);
    const auto isWithin = [](int value, int reach) { return value >= -reach && value < reach; };
    if (seen[place] == pixel)
      add(place);
    else if (a != Channel(last, 24))
      add(0xff, r, g, b, a);
    else if (isWithin(dr, 2) && isWithin(dg, 2) && isWithin(db, 2))
      add(0x40 | (dr + 2) << 4 | (dg + 2) << 2 | (db + 2));
    else if (isWithin(dg, 32) && isWithin(dr - dg, 8) && isWithin(db - dg, 8))
      add(0x80 | (dg + 32), (dr - dg + 8) << 4 | (db - dg + 8));
    else
      add(0xfe, r, g, b);
    last = seen[place] = pixel;
  }
  endRun();
  add(0, 0, 0, 0, 0, 0, 0, 1);
  return out;
}

void WriteInOneStep(const fs::path& file, const std::string& content) {
  fs::path unfinished = file;
  unfinished += fmt::format(".{}", SDL_GetPerformanceCounter());
  std::ofstream out(unfinished, std::ios::binary);
  if (!(out << content << std::flush)) {
    fs::remove(unfinished);
    throw Error(fmt::format("{} can't be written", file.string()));
  }
  fs::rename(unfinished, file);
}

Json IndexOf(const Folder& folder, const std::vector<Image>& sheets) {
  Json pictures{Json::Members()}, mistakes{Json::List()};
  for (const Picture& picture : folder.pictures) {
    for (const std::string& mistake : picture.mistakes) mistakes.Add(fmt::format("{}: {}", picture.file.string(), mistake));
    const Image& sheet = sheets[picture.sheet];
    const auto across = [&](int x) { return static_cast<double>(x) / sheet.width; };
    const auto down = [&](int y) { return static_cast<double>(y) / sheet.height; };
    Json entry;
    entry.Set("sheet", picture.sheet);
    entry.Set("place", Json::List{across(picture.x), down(picture.y), across(picture.x + picture.image.width),
                                  down(picture.y + picture.image.height)});
    entry.Set("size", Json::List{picture.width, picture.height});
    if (picture.pivot.Size()) entry.Set("pivot", picture.pivot);
    if (picture.border.Size()) entry.Set("border", picture.border);
    pictures.Set(picture.name, entry);
  }
  Json index;
  index.Set("source", folder.source);
  index.Set("mistakes", mistakes);
  index.Set("pictures", pictures);
  return index;
}

std::vector<Image> MakeSheets(Folder& folder) {
  std::vector<Picture*> small;
  std::vector<std::vector<Picture*>> groups;
  for (Picture& picture : folder.pictures) {
    if (picture.image.pixels.size() < LARGE)
      small.push_back(&picture);
    else
      groups.push_back({&picture});
  }
  std::ranges::stable_sort(small, std::ranges::greater(), [](const Picture* picture) { return picture->image.height; });
  if (!small.empty()) groups.push_back(small);

  std::vector<Image> sheets;
  for (std::vector<Picture*>& waiting : groups) {
    while (!waiting.empty()) {
      std::vector<Picture*> placed = waiting;
      Image sheet = ArrangeOnSheet(placed);
      waiting.erase(waiting.begin(), waiting.begin() + static_cast<ptrdiff_t>(placed.size()));
      for (Picture* picture : placed) {
        picture->sheet = static_cast<int>(sheets.size());
        CopyInto(*picture, sheet);
      }
      SpreadColors(sheet, 6);
      sheets.push_back(std::move(sheet));
    }
  }
  return sheets;
}

// Deletes the sheets and the index of a folder, except for the files in `keep`.
void Clean(const fs::path& folder, const std::set<std::string>& keep) {
  std::vector<fs::path> old;
  for (const auto& entry : fs::directory_iterator(folder))
    if (const std::string name = entry.path().filename().string(); name.ends_with(".qoi") || name == "index.json")
      if (!keep.contains(name)) old.push_back(entry.path());
  for (const fs::path& file : old) fs::remove(file);
}

void Pack(Folder& folder, const fs::path& target) {
  const std::vector<Image> sheets = MakeSheets(folder);
  fs::create_directories(target);
  std::set<std::string> files = {"index.json"};
  for (size_t i = 0; i < sheets.size(); ++i)
    WriteInOneStep(target / *files.insert(fmt::format("{}.qoi", i)).first, Encode(sheets[i]));
  WriteInOneStep(target / "index.json", IndexOf(folder, sheets).WritePretty() + '\n');
  Clean(target, files);
}

// --- folders ---------------------------------------------------------------------------------------------------------

std::string Fingerprint(const Folder& folder) {
  uint64_t hash = 0xcbf29ce484222325;
  const auto add = [&](const std::string& text) {
    for (const unsigned char c : text) hash = (hash ^ c) * 0x100000001b3;
    hash = (hash ^ text.size()) * 0x100000001b3;
  };
  add(VERSION);
  for (const Picture& picture : folder.pictures) add(picture.name), add(picture.text);
  return fmt::format("{:016x}", hash);
}

std::vector<Folder> FindFolders(const fs::path& art) {
  std::map<std::string, Folder> folders;
  std::error_code error;
  for (const auto& entry : fs::recursive_directory_iterator(art, error)) {
    if (!entry.is_regular_file() || entry.path().extension() != ".svg") continue;
    Picture picture;
    picture.file = entry.path();
    picture.name = entry.path().stem().string();
    picture.text = ReadFile(entry.path());
    folders[entry.path().parent_path().lexically_relative(art).generic_string()].pictures.push_back(std::move(picture));
  }
  std::vector<Folder> all;
  for (auto& [name, folder] : folders) {
    std::ranges::sort(folder.pictures, {}, &Picture::name);
    folder.name = name;
    folder.source = Fingerprint(folder);
    all.push_back(std::move(folder));
  }
  return all;
}

Json ReadIndex(const Folder& folder, const fs::path& target) {
  try {
    return Json::Parse(ReadFile(target / folder.name / "index.json"));
  } catch (const JsonError&) {
    return {};
  }
}

void CleanRemovedFolders(const std::vector<Folder>& folders, const fs::path& target) {
  for (const auto& entry : fs::recursive_directory_iterator(target)) {
    if (!entry.is_directory()) continue;
    const std::string name = entry.path().lexically_relative(target).generic_string();
    if (std::ranges::find(folders, name, &Folder::name) == folders.end()) Clean(entry.path(), {});
  }
}

// Calls work(0) to work(count - 1) in several threads. When all have ended, throws the first error, if there was one.
void InParallel(size_t count, const auto& work) {
  std::atomic<size_t> next = 0;
  std::vector<std::future<void>> workers;
  for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 1u, 8u); ++i)
    workers.push_back(std::async(std::launch::async, [&] {
      for (size_t job = next++; job < count; job = next++) work(job);
    }));
  for (std::future<void>& worker : workers) worker.get();
}

void PackAll(const fs::path& art, const fs::path& target) {
  fs::create_directories(target);
  std::vector<Folder> folders = FindFolders(art);
  CleanRemovedFolders(folders, target);
  std::vector<Folder*> changed;
  for (Folder& folder : folders)
    if (ReadIndex(folder, target)["source"].AsText() != folder.source) changed.push_back(&folder);
  std::vector<Picture*> pictures;
  for (Folder* folder : changed)
    for (Picture& picture : folder->pictures) pictures.push_back(&picture);
  InParallel(pictures.size(), [&](size_t i) { Draw(*pictures[i]); });
  InParallel(changed.size(), [&](size_t i) { Pack(*changed[i], target / changed[i]->name); });
  // Mistakes in unchanged folders are printed every time, until they are fixed.
  for (const Folder& folder : folders) {
    const Json index = ReadIndex(folder, target);
    for (const Json& mistake : index["mistakes"].Items()) fmt::print(stderr, "{}\n", mistake.AsText());
  }
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) return fmt::print(stderr, "usage: pack-art ART TARGET\n"), 2;
  try {
    PackAll(arguments[1], arguments[2]);
    return 0;
  } catch (const std::exception& error) {  // for example a full disk; a broken picture never gets here
    return fmt::print(stderr, "the pictures can't be packed: {}\n", error.what()), 1;
  }
}
