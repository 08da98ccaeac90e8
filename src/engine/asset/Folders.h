#pragma once
#include <string>

/// Where the client's files lie. The start-up options set it, before anything is read.
struct Folders {
  /// What came with the program; read only.
  static std::string Shipped;
  /// What has to last: settings, installed content.
  static std::string Writable;
  /// Downloads under way. Players may empty it while the client does not run.
  static std::string Cache;

  /// Names the folder of the bundles below `Writable`.
  static std::string Platform;
};
