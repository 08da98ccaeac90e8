#pragma once
#include <string>
#include <string_view>

/// Unpacks what servers compress: gzip, and texts of it in Base64. Both throw FormatError for anything else.
class StringCompress {
 public:
  /// An empty text stays empty.
  static std::string DecompressString(std::string_view text);
  static std::string Decompress(std::string_view bytes);
};
