#pragma once
#include <string>
#include <vector>

namespace Tarn {

/// Text operations for scripts.
class LuaUtils {
 public:
  static std::string Str_Trim(const std::string& str);
  /// Without these characters at both ends.
  static std::string Str_Trim(const std::string& str, const std::vector<char16_t>& trimChar);
  static std::string Str_TrimStart(const std::string& str, const std::vector<char16_t>& trimChar);
  static std::string Str_TrimEnd(const std::string& str, const std::vector<char16_t>& trimChar);
  /// The first character, 0 when there is none.
  static char16_t Str2Char(const std::string& str);
};

}  // namespace Tarn
