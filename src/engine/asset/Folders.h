#pragma once
#include <filesystem>
#include <string>

#include "engine/type/Value.h"

/// The path of a folder. Scripts read it, and only the program itself can set it.
struct FolderPath : std::string {
  template <std::convertible_to<std::string> T>
  FolderPath(T&& path) : FolderPath(0, std::forward<T>(path)) {}
  operator std::filesystem::path() const { return std::string(*this); }

 private:
  FolderPath(int, std::string path) : std::string(std::move(path)) {}
};
template <>
struct ValueForm<FolderPath> {
  static constexpr bool Implicit = false;
  static Value Make(const FolderPath& path) { return std::string(path); }
};

/// Where the client's files lie. The start-up options set it, before anything is read.
struct Folders {
  /// What came with the program; read only.
  static FolderPath Shipped;
  /// What has to last: settings, installed content.
  static FolderPath Writable;
  /// Downloads under way. Players may empty it while the client does not run.
  static FolderPath Cache;

  /// Names the folder of the bundles below `Writable`.
  static FolderPath Platform;
};
