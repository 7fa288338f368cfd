#include "devtools/ZarboSpriteConverter.h"

#include <pugixml.hpp>
#include <set>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/files/Resources.h"

REGISTER_TYPE(ZarboSpriteConverter);

void ZarboSpriteConverter::Describe(Type<ZarboSpriteConverter>& type) {
  type.Field("spriteRenderer", &ZarboSpriteConverter::spriteRenderer)
      .Field("texture", &ZarboSpriteConverter::texture)
      .Field("textAsset", &ZarboSpriteConverter::textAsset)
      .Field("animTime", &ZarboSpriteConverter::animTime)
      .Action("Preview", &ZarboSpriteConverter::Preview);
}

static float GetFloatAttribute(const pugi::xml_node& node, const char* name) {
  const pugi::xml_attribute attribute = node.attribute(name);
  if (!attribute) return 0;
  if (const auto number = ParseNumber(attribute.value())) return static_cast<float>(*number);
  throw std::runtime_error(fmt::format("{} isn't a number: \"{}\"", name, attribute.value()));
}

// Makes a frame from a part of the sheet. Anything outside the sheet is cut off.
static std::unique_ptr<Sprite> MakeFrame(const Sprite& sheet, glm::vec2 upperLeft, glm::vec2 size) {
  const glm::vec2 from = glm::clamp(upperLeft, glm::vec2(0), sheet.size);
  const glm::vec2 to = glm::clamp(upperLeft + size, from, sheet.size);
  const auto onPage = [&](glm::vec2 point) {
    return glm::mix(glm::vec2(sheet.uvRect), glm::vec2(sheet.uvRect.z, sheet.uvRect.w), point / sheet.size);
  };
  auto frame = std::make_unique<Sprite>();
  frame->size = to - from;
  frame->pivot = {0.5f, 0};
  frame->page = sheet.page;
  frame->uvRect = {onPage(from), onPage(to)};
  return frame;
}

std::vector<std::unique_ptr<Sprite>> ZarboSpriteConverter::Convert(const Sprite& texture, const std::string& xml) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_string(xml.c_str());
  if (!result)
    throw std::runtime_error(fmt::format("the sheet's description can't be read as XML: {}", result.description()));
  std::set<std::pair<int, int>> seen;
  std::vector<std::unique_ptr<Sprite>> frames;
  for (const pugi::xpath_node& found : document.select_nodes("//SubTexture")) {
    const pugi::xml_node node = found.node();
    const glm::vec2 place(GetFloatAttribute(node, "x"), GetFloatAttribute(node, "y"));
    Log::Info("{}", node.attribute("name").value());
    if (!seen.emplace(static_cast<int>(place.x), static_cast<int>(place.y)).second) continue;
    frames.push_back(MakeFrame(texture, place, {GetFloatAttribute(node, "width"), GetFloatAttribute(node, "height")}));
  }
  return frames;
}

Routine ZarboSpriteConverter::PreviewFrames() {
  const auto description = engine->resources.ReadText(textAsset);
  if (!description) throw std::runtime_error("the sheet's description \"" + textAsset + "\" doesn't exist");
  frames = Convert(*texture, *description);
  for (size_t i = 0; i < frames.size(); ++i) {
    spriteRenderer->sprite = frames[i].get();
    co_await Seconds(animTime);
  }
}
