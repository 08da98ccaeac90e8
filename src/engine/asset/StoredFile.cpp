#include "engine/asset/StoredFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>

#include "engine/asset/Folders.h"
#include "engine/asset/Json.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

StoredValues& StoredFile::Values() {
  if (_folder != Folders::Writable) Load();
  return _values;
}

bool StoredFile::HasRoom(const std::string& name, size_t valueSize) {
  constexpr size_t kMost = 10 << 20;
  size_t size = name.size() + valueSize;
  const auto add = [&](const auto& values) {
    for (const auto& [other, value] : values) {
      if (other == name) continue;
      size += other.size();
      if constexpr (requires { value.size(); }) size += value.size();
    }
  };
  add(Values().Integers);
  add(Values().Floats);
  add(Values().Texts);
  if (size <= kMost) return true;
  Log::Error("The file \"" + _name + "\" has no room for the value \"" + name.substr(0, 100) + "\".");
  return false;
}

void StoredFile::Load() {
  _folder = Folders::Writable;
  _values = {};
  _saved.clear();
  const std::string path = _folder + "/" + _name;
  if (!Read(path)) Read(path + ".old");
}

/// False also for what can't be looked at, like a link that leads to itself.
static bool Exists(const std::string& path) {
  std::error_code unknown;
  return fs::exists(path, unknown);
}

bool StoredFile::Read(const std::string& path) {
  if (!Exists(path)) return false;
  try {
    const std::string bytes = ReadFile(path);
    std::string text = _decode ? _decode(bytes) : bytes;
    if (!FillRecord(_values, Json::ParseFile(text, _name))) throw FormatError("It holds no values.");
    _saved = std::move(text);
    return true;
  } catch (const std::exception& error) {
    // Moved out of the way, or the next save would put it in the place of the last good copy.
    std::error_code ignored;
    fs::rename(path, path + ".damaged", ignored);
    Log::Error("The file \"" + path +
               "\" is damaged: it now ends in \".damaged\", and what was saved before it counts. " + error.what());
    return false;
  }
}

bool StoredFile::Save() {
  const std::string text = Json::Write(ToValue(Values()), true);
  const std::string path = _folder + "/" + _name;
  static const std::string empty = Json::Write(ToValue(StoredValues()), true);
  if (text == (Exists(path) ? _saved : empty)) return true;
  try {
    const std::string bytes = _encode ? _encode(text) : text;
    ReplaceFile(path, bytes);
    if (_isSecret) {  // the first writing has kept the older copy beside it
      ReplaceFile(path, bytes);
      fs::remove(path + ".damaged");
    }
    _saved = text;
    return true;
  } catch (const std::exception& error) {
    Log::Error(error.what());
    return false;
  }
}

// ---------------------------------------------------------------- files

[[noreturn]] static void Fail(const std::string& path, const char* what) {
  throw FileError("The file \"" + path + "\" can't be " + what + ": " + std::strerror(errno));
}

std::string ReadFile(const std::string& path) {
  std::error_code failure;
  const auto size = fs::file_size(Reachable(path), failure);
  std::string bytes(failure ? 0 : size, 0);
  std::ifstream file(Reachable(path), std::ios::binary);
  if (failure) errno = failure.value();
  if (failure || !file.read(bytes.data(), static_cast<std::streamsize>(size))) Fail(path, "read");
  return bytes;
}

std::string ReadWhenUnlocked(const std::string& path) {
  const int file = open(Reachable(path).c_str(), O_RDONLY | O_CLOEXEC);
  flock(file, LOCK_SH);
  std::string bytes = ReadFile(path);
  close(file);
  return bytes;
}

void CloseToOthers(const fs::path& path) {
  const bool isShared = (fs::status(path).permissions() & fs::perms::sticky_bit) != fs::perms::none;  // like /tmp
  std::error_code notOwn;
  if (!isShared) {
    fs::permissions(path, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, notOwn);
  }
}

void ReplaceFile(const std::string& path, std::string_view bytes) {
  const std::string folder = fs::path(Changeable(path)).parent_path();
  std::error_code failure;  // the opening below tells of it
  fs::create_directories(folder, failure);

  const std::string made = path + ".new";
  // Content could have put folders in the way.
  for (const std::string& own : {path, made, path + ".old"}) {
    if (fs::is_directory(own, failure)) fs::remove_all(own, failure);
  }
  const int file = open(made.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (file < 0) Fail(made, "written");
  bool written = true;
  while (written && !bytes.empty()) {  // a full disk takes a part, and tells the reason at the next call
    const ssize_t count = write(file, bytes.data(), bytes.size());
    written = count >= 0;
    if (written) bytes.remove_prefix(count);
  }
  written = written && fsync(file) == 0;
  if (!written) unlink(made.c_str());  // the disk may be full
  if (close(file) != 0 || !written) Fail(path, "written");

  // In one step: between two renames there would be a moment without the file.
  const std::string old = path + ".old";
  if (renameat2(AT_FDCWD, made.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0) {
    rename(made.c_str(), old.c_str());
  } else {  // there was no file, or the file system can't exchange two
    rename(path.c_str(), old.c_str());
    if (rename(made.c_str(), path.c_str()) != 0) Fail(path, "replaced");
  }
  const int names = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  fsync(names);  // the new name has to reach the disk as well
  close(names);
}
