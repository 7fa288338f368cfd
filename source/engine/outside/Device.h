#pragma once

#include <memory>

class FileChooser;
class Haptics;
class Http;

// What of the world outside is an affair of the device that the game runs on.
namespace Device {

std::unique_ptr<Haptics> MakeHaptics();
std::unique_ptr<Http> MakeHttp();
std::unique_ptr<FileChooser> MakeFileChooser();  // nothing: it has none

}  // namespace Device
