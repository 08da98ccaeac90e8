#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Tarn {

/// Reads and writes whole text files, in UTF-8. What fails is logged.
class TextFileHelper {
 public:
  /// False when the file could not be written.
  static bool SaveTextToFile(const std::string& path, std::string_view text);
  /// Makes an empty file when there is none. A mark at the beginning may say that the text is in UTF-16.
  static std::string ReadTextFromFile(const std::string& path);
  static bool IsFileExist(const std::string& path);

  // The path may lack ".txt", ".xml" or ".json": the first file that is there counts.
  static std::optional<std::string> ReadTextFromFileIgnoreSuffix(const std::string& path);
  static bool IsFileExistIgnoreSuffix(const std::string& path);
};

}  // namespace Tarn
