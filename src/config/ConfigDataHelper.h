#pragma once
#include <optional>
#include <string>

/// The design files of the content.
class ConfigDataHelper {
 public:
  /// The text of a file, "planeEtcInfo" for example; none when there is no such file.
  static std::optional<std::string> ReadFileContent(const std::string& fileName);
  static void ReloadAllConfig();
};
