#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Common {

/// Files that have to last, by their path below the writable folder.
class PersistentDataUtils {
 public:
  /// Tries to write there.
  static bool IsDirectoryWritable(const std::string& path);
  /// The whole path; none when there is no such file.
  static std::optional<std::string> GetPersistentFile(const std::string& relativePath);
  /// Makes its folders, too. False when it could not be written, which is logged; what the file held then stays.
  static bool SaveData(const std::string& relativePath, std::string_view bytes);
};

/// Puts paths together. A piece that is a whole path leaves out what stands before it.
class PathUtils {
 public:
  static std::string PathCombine(const std::string& a, const std::string& b);
  static std::string PathCombine(const std::string& a, const std::string& b, const std::string& c);
  static std::string PathCombine(const std::string& a, const std::string& b, const std::string& c,
                                 const std::string& d);
  /// Takes at least one piece.
  static std::string PathCombine(const std::vector<std::string>& pieces);
};

}  // namespace Common
