#pragma once
#include <cstdio>
#include <memory>
#include <string>
#include <string_view>

/// A log file that can't grow without end. Servers, their scripts and other players can make the client log a lot,
/// which must not fill the disk. So a file that has become too long is begun anew. The first one tells how it all
/// began, and is worth more than the flood that followed: it is kept with the ending ".old".
class LogFile {
 public:
  static constexpr size_t kLongest = 10'000'000;

  enum Start { Anew, GoesOn };
  explicit LogFile(std::string path, Start start = Anew);
  /// False when it can't be written.
  bool IsOpen() const { return !!_file; }
  void Write(std::string_view lines);

 private:
  void Open(const char* mode);

  std::string _path;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> _file;
  size_t _length = 0;
};
