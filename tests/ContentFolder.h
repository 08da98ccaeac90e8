#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

/// A folder with content of a test's own, and the one that is packed from it.
struct ContentFolder {
  ContentFolder();
  ~ContentFolder();
  void Write(const std::string& path, std::string_view text) const;
  /// Gives what was refused.
  std::vector<std::string> Pack() const;
  std::string Shipped(const std::string& path) const;
  /// Loads what was packed as the installed content, until this folder goes.
  void Load() const;

  const std::filesystem::path root;
};
