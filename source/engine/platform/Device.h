#pragma once

#include <memory>
#include <string>

class FileChooser;
class Haptics;
class Http;
class LinkOpener;

// Creates those services that work differently on a desktop and in a browser.
namespace Device {

std::unique_ptr<Haptics> MakeHaptics();
std::unique_ptr<Http> MakeHttp(const std::string& program);  // `program` is the user agent; browsers send their own
std::unique_ptr<LinkOpener> MakeLinks();
std::unique_ptr<FileChooser> MakeFileChooser();  // null if the device has no file dialog

}  // namespace Device
