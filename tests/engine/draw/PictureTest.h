#pragma once

#include <SDL_image.h>

#include "TestGame.h"
#include "engine/draw/Screen.h"

// Packs pictures as the build does, draws frames and reads their colours.
class PictureTest : public TestGame {
 protected:
  PictureTest() {
    settings.pictures = folder / "packed";
    RestartInWindow(100, 200);  // a camera of size 1 then shows a world unit as 100 pixels
  }

  void WriteArt(const std::string& name, const std::string& svg) { WriteContent("art/" + name + ".svg", svg); }
  void WriteArt(const std::string& name, int width, int height, const std::string& shapes, const std::string& marks = "") {
    WriteArt(name, fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}" viewBox="0 0 {0} {1}" {2}>
{3}</svg>)",
                               width, height, marks, shapes));
  }

  // Packs the test's pictures, and returns the messages about mistakes in them.
  std::string Pack() { return Pack(folder / "content/art"); }
  std::string PackCommand(const std::filesystem::path& art) const {
    // The path is relative because an absolute one could contain spaces, and would then need quotes in the command.
    const auto tests = std::filesystem::relative("/proc/self/exe");
    const auto packer = tests.parent_path() / "pack-art";
    return fmt::format("{} {} {}", packer.string(), art.string(), settings.pictures.string());
  }
  std::string Pack(const std::filesystem::path& art) {
    const auto messages = folder / "messages";
    EXPECT_EQ(std::system((PackCommand(art) + " 2> " + messages.string()).c_str()), 0);
    std::ifstream file(messages);
    return std::string(std::istreambuf_iterator<char>(file), {});
  }

  // Draws the current frame, so that ColorAt can read its colours. ColorAt counts pixels from the lower left corner.
  void Look() { Look(folder / "seen.png"); }
  void Look(const std::filesystem::path& file) {
    ASSERT_TRUE(game->screen.SaveScreenshot(file));
    seen.reset(IMG_Load(file.c_str()));
    ASSERT_TRUE(seen);
  }
  std::string ColorAt(int x, int y) const {
    const auto* pixel = static_cast<const uint8_t*>(seen->pixels) + (seen->h - 1 - y) * seen->pitch + x * 3;
    return fmt::format("#{:02X}{:02X}{:02X}", pixel[0], pixel[1], pixel[2]);
  }

  struct Free {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
  };
  std::unique_ptr<SDL_Surface, Free> seen;
};
