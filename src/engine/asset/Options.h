#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "engine/asset/Folders.h"

/// The start-up options. Each field is one: "--writable FOLDER" sets `Writable`, "--headless" sets `Headless`. The list
/// in Options.cpp says what they are for.
struct Options {
  bool Headless = false;
  bool Fast = false;
  std::string Size;
  std::string Frames;
  std::optional<double> Seconds;
  std::string Shot;
  std::string Lua;
  std::string Library;
  std::optional<int64_t> Seed;
  std::string Content;
  std::string Shipped = Folders::Shipped;
  std::string Writable = Folders::Writable;
  std::string Cache = Folders::Cache;
  std::string Platform = Folders::Platform;
  std::optional<bool> Network;
  std::string Settings;
  std::string Store;
  std::string Pace;
  bool Help = false;

  /// Reads the words of a command line. Throws ArgumentError.
  static Options Read(std::span<char*> words);
  /// All options, one a line.
  static std::string List();
};
