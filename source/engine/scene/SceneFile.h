#pragma once

#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/base/Reader.h"

class SceneObject;

// Builds the objects that `json` describes, without adding them to the scene. content/README.md explains the format. The log
// names `file` in each error message. A value that can't be read keeps its default.
std::unique_ptr<SceneObject> BuildObject(const Json& json, const std::string& file);

// Creates a reader for a file that belongs to an object, such as its animation file. Paths in the file start from the
// object.
std::unique_ptr<Reader> MakeReader(SceneObject& object, const std::string& file);
