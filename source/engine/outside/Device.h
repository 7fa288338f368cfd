#pragma once

#include <memory>
#include <string>

class FileChooser;
class Haptics;
class Http;
class LinkOpener;

// What of the world outside is an affair of the device that the game runs on.
namespace Device {

std::unique_ptr<Haptics> MakeHaptics();
std::unique_ptr<Http> MakeHttp(const std::string& program);  // tells servers who asks, unless a browser does
std::unique_ptr<LinkOpener> MakeLinks();
std::unique_ptr<FileChooser> MakeFileChooser();  // nothing: it has none

}  // namespace Device
