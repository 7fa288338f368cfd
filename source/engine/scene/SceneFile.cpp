#include "engine/scene/SceneFile.h"

#include <algorithm>
#include <cctype>
#include <functional>

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

namespace {

// Finds children by name in a finished tree; of children with equal names, the first. Names are cached, so the search is
// fast even among many siblings.
class Names {
 public:
  SceneObject* Find(const SceneObject& parent, std::string_view name) {
    auto& children = families[&parent];
    if (children.empty())
      for (const auto& child : parent.Children()) children.try_emplace(child->name, child.get());
    const auto found = children.find(name);
    return found == children.end() ? nullptr : found->second;
  }

 private:
  std::unordered_map<const SceneObject*, std::unordered_map<std::string_view, SceneObject*>> families;
};

// A file that objects are built from: its name for log lines, and the object at which paths with a leading "/" start.
struct File {
  std::string name;
  Ref<SceneObject> root;
  std::shared_ptr<Names> names;
};

// Reads the fields of one object or component, and finds what they refer to.
class ObjectReader : public Reader {
 public:
  ObjectReader(const File& from, SceneObject& object)
      : Reader(from.name), root(from.root), names(from.names), object(object) {}

 protected:
  Referable* FindAny(const std::string& reference, std::string_view family, Accepts accepts,
                     std::string_view wanted) override {
    const bool livesInScene = family.empty() || family == SceneObject::FAMILY;
    Referable* found = livesInScene ? FindInTree(reference, accepts) : FindResource(reference, family);
    if (found && !accepts(*found)) found = nullptr;
    if (found) return found;
    ReportError(fmt::format("there is no {} \"{}\"", wanted, reference));
    return livesInScene ? nullptr : FindResource(std::string(Resources::MISSING), family);
  }

  std::string Where() const override { return file + ": " + object.Path(); }

 private:
  // `reference` is a path in the tree or the name of a template.
  Referable* FindInTree(const std::string& reference, Accepts accepts) const {
    const SceneObject* start = reference.starts_with('/') ? root.get() : &object;
    const auto find = [this](const SceneObject& parent, std::string_view name) { return names->Find(parent, name); };
    const SceneObject* target = start ? start->Child(reference, find) : nullptr;
    if (!target && reference.find('/') != reference.npos && IsSafeName(reference))
      target = engine->resources.Load<SceneObject>(reference);
    return target ? Accepted(*target, accepts) : nullptr;
  }

  static Referable* Accepted(const SceneObject& target, Accepts accepts) {
    auto& candidate = const_cast<SceneObject&>(target);
    if (accepts(candidate)) return &candidate;
    for (const auto& component : target.Components())
      if (accepts(*component)) return component.get();
    return nullptr;
  }

  static Referable* FindResource(const std::string& reference, std::string_view family) {
    return engine->resources.LoadAny(reference, family);
  }

  const Ref<SceneObject> root;
  const std::shared_ptr<Names> names;
  SceneObject& object;
};

struct NamedAnchor {
  std::string_view name;
  glm::vec2 least, most;
};
constexpr float MIDDLE = 0.5f;
const NamedAnchor ANCHORS[] = {
    {"center", {MIDDLE, MIDDLE}, {MIDDLE, MIDDLE}},
    {"top", {MIDDLE, 1}, {MIDDLE, 1}},
    {"bottom", {MIDDLE, 0}, {MIDDLE, 0}},
    {"left", {0, MIDDLE}, {0, MIDDLE}},
    {"right", {1, MIDDLE}, {1, MIDDLE}},
    {"top-left", {0, 1}, {0, 1}},
    {"top-right", {1, 1}, {1, 1}},
    {"bottom-left", {0, 0}, {0, 0}},
    {"bottom-right", {1, 0}, {1, 0}},
    {"stretch", {0, 0}, {1, 1}},
    {"stretch-top", {0, 1}, {1, 1}},
    {"stretch-bottom", {0, 0}, {1, 0}},
    {"stretch-left", {0, 0}, {0, 1}},
    {"stretch-right", {1, 0}, {1, 1}},
};

void ReadAnchor(const Json& json, ElementRect& rect, Reader& reader) {
  if (json.IsList() && json.Size() == 4) {
    rect.anchorMin = {json[size_t{0}].AsFloat(), json[1].AsFloat()};
    rect.anchorMax = {json[2].AsFloat(), json[3].AsFloat()};
    return;
  }
  for (const NamedAnchor& anchor : ANCHORS) {
    if (!json.IsText() || json.AsText() != anchor.name) continue;
    rect.anchorMin = anchor.least;
    rect.anchorMax = anchor.most;
    rect.pivot = (anchor.least + anchor.most) / 2.0f;
    return;
  }
  reader.ReportExpected("an anchor like \"top-left\" or \"stretch\"", json);
}

bool ReadSwitch(const Json& json, bool now, Reader& reader) {
  Value<bool>::Read(json, now, reader);
  return now;
}

ElementRect& RectOf(SceneObject& object) {
  if (!object.rect) object.rect = std::make_unique<ElementRect>();
  return *object.rect;
}

void ReadMargins(const Json& json, SceneObject& object, Reader& reader) {
  glm::vec4 margins(0);
  Value<glm::vec4>::Read(json, margins, reader);
  ElementRect& rect = RectOf(object);
  const glm::vec2 lowerLeft(margins.x, margins.y), upperRight(margins.z, margins.w);
  rect.size = -lowerLeft - upperRight;
  object.position = {lowerLeft + rect.size * rect.pivot, object.position.z};
}

// Builds the whole tree first and reads the components' fields afterwards, so that a field may refer to any object in the
// tree. The fields of a template are read first, so that a file that uses the template can override them.
class Builder {
 public:
  std::unique_ptr<SceneObject> Build(const Json& json, const std::string& name) {
    auto root = std::make_unique<SceneObject>();
    Fill(*root, json, NewFile(name, *root));
    for (const auto& job : jobs) job();
    return root;
  }

 private:
  static constexpr int MOST_OBJECTS = 20'000;  // per file, including its templates; far more than any scene needs

  const File& NewFile(const std::string& name, SceneObject& root) {
    files.push_back(std::make_unique<File>(File{name, root, names}));
    return *files.back();
  }

  void Fill(SceneObject& object, const Json& json, const File& file) {
    ObjectReader reader(file, object);
    if (!json.IsObject()) return reader.ReportExpected("an object", json);
    if (json.Has("use")) UseTemplate(object, json["use"].AsText(), reader);
    for (const auto& [key, value] : json.All()) {
      const Reader::FieldScope inside(reader, key);
      if (std::isupper(static_cast<unsigned char>(key[0])))
        SetComponent(object, key, value, file, reader);
      else if (!ReadObjectKey(object, key, value, reader))
        reader.ReportError("an object has no such key");
    }
    AddChildren(object, json, file);
  }

  void UseTemplate(SceneObject& object, const std::string& name, ObjectReader& reader) {
    const Json* json = engine->resources.TemplateJson(name);
    if (!json) {
      engine->resources.ReportMissing(name);
      return reader.ReportError("there is no template \"" + name + "\"");
    }
    if (std::ranges::find(openTemplates, name) != openTemplates.end())
      return reader.ReportError("template \"" + name + "\" uses itself");
    openTemplates.push_back(name);
    Fill(object, *json, NewFile(name + ".json", object));
    openTemplates.pop_back();
  }

  // Adds the children that `json` describes. If a child has the name or path of an object that `object` got from its
  // template, it changes that object instead. A child with a template of its own is always added, so it needs a new name.
  void AddChildren(SceneObject& object, const Json& json, const File& file) {
    std::vector<SceneObject*> targets;
    for (const Json& child : json["children"].Items()) {
      const std::string name = child["name"].AsText();
      SceneObject* const named = json.Has("use") && child.Has("name") ? object.Child(name) : nullptr;
      if (named && child.Has("use"))
        ObjectReader(file, object)
            .ReportError("there is already an object \"" + name + "\"; hide it and give yours another name");
      targets.push_back(child.Has("use") ? nullptr : named);
    }
    for (size_t i = 0; i < targets.size(); ++i) {
      const Json& child = json["children"][i];
      if (targets[i]) {
        Fill(*targets[i], child, file);
        targets[i]->name = child["name"].AsText().substr(child["name"].AsText().rfind('/') + 1);
      } else {
        if (++objects > MOST_OBJECTS) return ReportTooMany(object, file);
        Fill(object.AddChild("Object"), child, file);
      }
    }
  }

  void ReportTooMany(SceneObject& object, const File& file) {
    if (objects == MOST_OBJECTS + 1)
      ObjectReader(file, object).ReportError("more than " + std::to_string(MOST_OBJECTS) + " objects; the rest is left out");
  }

  void SetComponent(SceneObject& object, const std::string& typeName, const Json& json, const File& file,
                    ObjectReader& reader) {
    Component* component = nullptr;
    for (const auto& present : object.Components())
      if (present->Info().name == typeName) component = present.get();
    if (json.IsNull()) {
      if (component) component->DestroyNow();
      return;
    }
    if (!component) {
      const TypeInfo* type = TypeInfo::Find(typeName);
      if (!type || !type->make || !type->isComponent) return reader.ReportError("there is no such component");
      component = &object.Add(*type);
    }
    jobs.push_back([component = Ref(component), &json, &file] {
      if (component) ReadFields(*component, json, file);
    });
  }

  static void ReadFields(Component& component, const Json& json, const File& file) {
    ObjectReader reader(file, component.Object());
    const Reader::FieldScope inside(reader, component.Info().name);
    void* const itself = dynamic_cast<void*>(&component);
    if (!json.Has("enabled")) return component.Info().Read(itself, json, reader);
    Json fields = json;
    fields.Remove("enabled");
    component.Info().Read(itself, fields, reader);
    const Reader::FieldScope insideSwitch(reader, "enabled");
    component.SetEnabled(ReadSwitch(json["enabled"], component.IsEnabled(), reader));
  }

  static bool ReadObjectKey(SceneObject& object, const std::string& key, const Json& json, Reader& reader) {
    static const std::map<std::string, void (*)(SceneObject&, const Json&, Reader&), std::less<>> KEYS = {
        {"name", [](auto& o, auto& j, auto& r) { Value<std::string>::Read(j, o.name, r); }},
        {"tag", [](auto& o, auto& j, auto& r) { Value<std::string>::Read(j, o.tag, r); }},
        {"layer", [](auto& o, auto& j, auto& r) { Value<std::string>::Read(j, o.layer, r); }},
        {"active", [](auto& o, auto& j, auto& r) { o.SetActive(ReadSwitch(j, o.IsActiveSelf(), r)); }},
        {"position", [](auto& o, auto& j, auto& r) { Value<glm::vec3>::Read(j, o.position, r); }},
        {"rotation", [](auto& o, auto& j,
                        auto& r) { ReadVector(j, j.IsNumber() ? &o.rotation.z : &o.rotation.x, j.IsNumber() ? 1 : 3, r); }},
        {"scale", [](auto& o, auto& j, auto& r) { Value<glm::vec3>::Read(j, o.scale, r); }},
        {"size", [](auto& o, auto& j, auto& r) { Value<glm::vec2>::Read(j, RectOf(o).size, r); }},
        {"pivot", [](auto& o, auto& j, auto& r) { Value<glm::vec2>::Read(j, RectOf(o).pivot, r); }},
        {"anchor", [](auto& o, auto& j, auto& r) { ReadAnchor(j, RectOf(o), r); }},
        {"margins", [](auto& o, auto& j, auto& r) { ReadMargins(j, o, r); }},
        {"use", [](auto&, auto&, auto&) {}},
        {"children",
         [](auto&, auto& j, auto& r) {
           if (!j.IsList()) r.ReportExpected("a list of objects", j);
         }},
    };
    const auto reads = KEYS.find(key);
    if (reads == KEYS.end()) return false;
    reads->second(object, json, reader);
    return true;
  }

  const std::shared_ptr<Names> names = std::make_shared<Names>();
  std::vector<std::unique_ptr<File>> files;
  std::vector<std::function<void()>> jobs;
  std::vector<std::string> openTemplates;  // the templates that are being read; each one uses the next one in this list
  int objects = 0;
};

}  // namespace

std::unique_ptr<SceneObject> BuildObject(const Json& json, const std::string& file) { return Builder().Build(json, file); }

std::unique_ptr<Reader> MakeReader(SceneObject& object, const std::string& file) {
  return std::make_unique<ObjectReader>(File{file, object, std::make_shared<Names>()}, object);
}
