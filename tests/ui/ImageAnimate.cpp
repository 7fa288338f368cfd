#include "ui/ImageAnimate.h"

#include "TestGame.h"

namespace {

struct ImageAnimateTest : TestGame {
  // Returns which picture is shown after each step of 0.051 seconds: its number, or "-" if there is none yet.
  std::string Play(ImageAnimate& animation, int steps) {
    std::string seen;
    for (int i = 0; i < steps; ++i) {
      Frames(1, 0.051);
      const Sprite* sprite = animation.Object().Get<SpriteRenderer>()->sprite.get();
      seen += sprite ? sprite->name : "-";
    }
    return seen;
  }
  ImageAnimate& Make(int count, bool isLoop) {
    auto& animation =
        Build(R"({"name": "Flip", "SpriteRenderer": {}, "ImageAnimate": {"timeChange": 0.1, "autoPlay": false}})")
            .Need<ImageAnimate>();
    for (int i = 0; i < count; ++i) {
      frames.push_back(std::make_unique<Sprite>());
      frames.back()->name = std::to_string(i);
      animation.spriteList.push_back(frames.back().get());
    }
    animation.isLoop = isLoop;
    Frames(1);
    return animation;
  }
  std::vector<std::unique_ptr<Sprite>> frames;
};

TEST_F(ImageAnimateTest, PlaysItsPicturesOnceOrInALoop) {
  ImageAnimate& once = Make(3, false);
  EXPECT_EQ(Play(once, 2), "--") << "nothing plays before the call of Play";
  once.Play();
  EXPECT_EQ(Play(once, 9), "-00112222");
  once.Play();
  EXPECT_EQ(Play(once, 3), "200");
  once.Stop();
  EXPECT_EQ(Play(once, 1), "2");

  ImageAnimate& loop = Make(3, true);
  loop.Play();
  EXPECT_EQ(Play(loop, 9), "-00112200");
}

TEST_F(ImageAnimateTest, PicturesCanBeReplacedWhileItPlays) {
  ImageAnimate& animation = Make(3, true);
  animation.Play();
  Play(animation, 6);
  animation.spriteList = {animation.spriteList[1]};
  EXPECT_EQ(Play(animation, 2), "21");
  animation.spriteList.clear();
  animation.Stop();
  EXPECT_EQ(Play(animation, 2), "11");
}

}  // namespace
