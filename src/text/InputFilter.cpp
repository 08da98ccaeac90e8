#include "text/InputFilter.h"

#include "engine/text/Pattern.h"
#include "engine/text/Text.h"
#include "text/FilterWordManager.h"

static std::u16string RemoveTags(std::u16string text) {
  static const Pattern tag(
      "</?([bBiIsSuU|]|align|alpha|color|cspace|font|line-height|line-indent|link|lowercase|margin|mark|mspace|noparse|"
      "nobr|page|pos|voffset|width)[^>]*>");
  // What stood around a tag may be one, too: "<co<b>lor=red>".
  for (size_t length = text.size() + 1; text.size() < length;) {
    length = text.size();
    text = tag.Replace(text, u"");
  }
  return text;
}

std::string InputFilter::CullingRichText(const std::string& text) {
  return text.find('<') == text.npos ? text : ToUtf8(RemoveTags(ToUtf16(text)));
}

std::string InputFilter::Filter(const std::string& text, int maxLength, bool trim) {
  static const Pattern blanksAround("^\\s+|\\s+$");
  std::u16string units = ToUtf16(text);
  if (trim) units = blanksAround.Replace(units, u"");
  units = RemoveTags(std::move(units));
  std::ranges::replace_if(
      units, [](char16_t c) { return c >= 0xD800 && c < 0xE000; }, u'*');

  bool found;
  const std::string clean = FilterWordManager::Filter(ToUtf8(units), found);
  return maxLength > 0 ? ToUtf8(ToUtf16(clean).substr(0, maxLength)) : clean;
}

std::string InputFilter::RemoveNewline(const std::string& text) {
  std::string line = text;
  std::erase_if(line, [](char c) { return c == '\n' || c == '\r'; });
  return line;
}

std::string InputFilter::SplitNewline(const std::string& text, int maxline) {
  std::string lines = text;
  std::ranges::replace(lines, '\r', '\n');
  size_t end = 0;
  for (int i = 0; i < maxline && end != lines.npos; i++) end = lines.find('\n', end + (i > 0));
  return lines.substr(0, end);
}
