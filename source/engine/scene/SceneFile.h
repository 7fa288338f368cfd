#pragma once

#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/base/Reader.h"

class SceneObject;

// Builds the objects that a file describes, in no scene yet (content/README.md says what may stand in one). What is wrong
// gives a line in the log and a visible default. `file` is only for those lines.
std::unique_ptr<SceneObject> BuildObject(const Json& json, const std::string& file);

// Reads what some other file says about an object that lives already: its paths lead from this object.
std::unique_ptr<Reader> ReaderFor(SceneObject& object, const std::string& file);
