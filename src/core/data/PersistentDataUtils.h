#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Common {

/// Files that have to last, by their path below the writable folder.
class PersistentDataUtils {
 public:
  /// Tries it.
  static bool IsDirectoryWritable(const std::string& path);
  /// The whole path; none when there is no such file.
  static std::optional<std::string> GetPersistentFile(const std::string& relativePath);
  /// Makes its folders, too. False when it could not be written, which is logged; what the file held then stays.
  static bool SaveData(const std::string& relativePath, std::string_view bytes);
};

}  // namespace Common
