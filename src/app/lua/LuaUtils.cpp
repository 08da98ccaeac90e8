#include "app/lua/LuaUtils.h"

#include "engine/text/Text.h"

namespace Tarn {

std::string LuaUtils::Str_Trim(const std::string& str) { return std::string(::Trim(str)); }

static std::string TrimEnds(const std::string& str, const std::vector<char16_t>& characters, bool start, bool end) {
  const std::u16string text = ToUtf16(str), set(characters.begin(), characters.end());
  const size_t first = start ? text.find_first_not_of(set) : 0;
  if (first == text.npos) return "";
  const size_t last = end ? text.find_last_not_of(set) + 1 : text.size();
  return ToUtf8(std::u16string_view(text).substr(first, last - first));
}

std::string LuaUtils::Str_Trim(const std::string& str, const std::vector<char16_t>& trimChar) {
  return TrimEnds(str, trimChar, true, true);
}
std::string LuaUtils::Str_TrimStart(const std::string& str, const std::vector<char16_t>& trimChar) {
  return TrimEnds(str, trimChar, true, false);
}
std::string LuaUtils::Str_TrimEnd(const std::string& str, const std::vector<char16_t>& trimChar) {
  return TrimEnds(str, trimChar, false, true);
}

char16_t LuaUtils::Str2Char(const std::string& str) { return str.empty() ? u'\0' : ToUtf16(str)[0]; }

}  // namespace Tarn
