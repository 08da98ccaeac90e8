#pragma once
#include <cstdio>
#include <memory>
#include <string>
#include <string_view>

/// A file that lines are added to without end. Servers, their scripts and other players can make the client talk: that
/// must not fill the disk. So it begins anew when it is long. What it held the first time tells how all began, and is
/// worth more than the flood behind it: that stays beside it, with the ending ".old".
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
