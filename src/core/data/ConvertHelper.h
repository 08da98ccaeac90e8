#pragma once
#include <string>
#include <string_view>

/// Bytes as texts of "0" and "1", the highest bit first.
class ConvertHelper {
 public:
  static std::string ByteArrayToBinString(std::string_view bytes);
  /// What is left behind the last eight digits does not count. Throws FormatError for other characters.
  static std::string BinStringByteArray(std::string_view text);
};
