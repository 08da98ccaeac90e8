#include "engine/type/LogFile.h"

#include <filesystem>

#include "engine/type/Reach.h"

namespace fs = std::filesystem;

static std::string FirstOne(const std::string& path) { return path + ".old"; }
/// Only real files are removed or renamed: started by root, the client could remove a device.
static bool IsFile(const std::string& path) {
  std::error_code none;
  return fs::is_regular_file(path, none);
}

LogFile::LogFile(std::string path, Start start) : _path(std::move(path)), _file(nullptr, &std::fclose) {
  // A new file is made instead of emptying the last one: a program that still has that open just gets no more lines.
  for (const std::string& last : {Changeable(_path), FirstOne(_path)}) {
    std::error_code none;
    if (start == Anew && IsFile(last)) fs::remove(last, none);
  }
  Open(start == Anew ? "we" : "ae");
}

void LogFile::Open(const char* mode) {
  _file.reset(std::fopen(Changeable(_path).c_str(), mode));
  _length = _file && std::fseek(_file.get(), 0, SEEK_END) == 0 ? std::max(std::ftell(_file.get()), 0L) : 0;
}

void LogFile::Write(std::string_view lines) {
  if (_length > 0 && _length + lines.size() > kLongest) {
    std::error_code full;
    if (IsFile(_path) && !fs::exists(FirstOne(_path), full)) fs::rename(_path, FirstOne(_path), full);
    Open("we");
  }
  if (!_file) return;
  _length += lines.size();
  std::fwrite(lines.data(), 1, lines.size(), _file.get());
  std::fflush(_file.get());
}
