#pragma once
#include <optional>
#include <span>
#include <string>

#include "engine/asset/Folders.h"

/// The start-up options. Each field is one: "--writable FOLDER" sets `Writable`, and a plain "--some-switch" would set
/// a `bool SomeSwitch`.
struct Options {
  std::string Shipped = Folders::Shipped;
  std::string Writable = Folders::Writable;
  std::string Cache = Folders::Cache;
  std::string Platform = Folders::Platform;
  std::optional<bool> Network;  // fixes the answer of NetworkReachable

  /// Reads the words of a command line. Throws ArgumentError.
  static Options Read(std::span<char*> words);
};
