#include "text/InputFilter.h"

#include "engine/text/Pattern.h"
#include "engine/text/Text.h"
#include "text/FilterWordManager.h"

/// How names of tags begin that colour or change a text.
static constexpr std::u16string_view kTags[] = {
    u"b",      u"B",     u"i",      u"I",       u"s",    u"S",           u"u",           u"U",       u"|",
    u"align",  u"alpha", u"color",  u"cspace",  u"font", u"line-height", u"line-indent", u"link",    u"lowercase",
    u"margin", u"mark",  u"mspace", u"noparse", u"nobr", u"page",        u"pos",         u"voffset", u"width"};

/// Where the tag begins whose name the text ends with: "</color".
static size_t FindTagAtEnd(std::u16string_view text) {
  constexpr size_t kLongest = std::u16string_view(u"</line-height").size();
  const size_t from = text.size() - std::min(text.size(), kLongest);
  const size_t start = text.substr(from).rfind(u'<');
  if (start == text.npos) return text.npos;
  std::u16string_view name = text.substr(from + start + 1);
  if (name.starts_with(u'/')) name.remove_prefix(1);
  return std::ranges::count(kTags, name) > 0 ? from + start : text.npos;
}

static std::u16string RemoveTags(std::u16string_view text) {
  if (text.find(u'<') == text.npos) return std::u16string(text);
  std::u16string rest;
  size_t tag = rest.npos;  // where one has begun
  for (const char16_t c : text) {
    if (c == '>' && tag != rest.npos) {
      rest.resize(tag);  // what stood around the tag may make another one: "<co<b>lor=red>"
      tag = rest.npos;
    } else {
      rest += c;
      if (tag == rest.npos) tag = FindTagAtEnd(rest);
    }
  }
  return rest;
}

/// Two names that differ in such characters only look the same, and a word is not found that has one in it.
static std::u16string RemoveInvisible(std::u16string_view text) {
  // The last of these characters lie beyond 16 bits.
  static const Pattern invisible(
      "[\\p{Cf}\\p{Default_Ignorable_Code_Point}]|[^\\P{Cc}\\t\\r\\n]|\\x{DB40}[\\x{DC00}-\\x{DFFF}]|"
      "\\x{D834}[\\x{DD73}-\\x{DD7A}]|\\x{D82F}[\\x{DCA0}-\\x{DCA3}]|\\x{D80D}[\\x{DC30}-\\x{DC3F}]");
  return invisible.Replace(text, u"");
}

std::string InputFilter::CullingRichText(const std::string& text) { return ToUtf8(RemoveTags(ToUtf16(text))); }

std::string InputFilter::Filter(const std::string& text, int maxLength, bool trim) {
  // Blanks in the middle are passed over once, not again from each of them. 2800 is a character of Braille without
  // dots.
  static const Pattern blanksAround("^[\\s\\x{2800}]+|(?<![\\s\\x{2800}])[\\s\\x{2800}]++$");
  std::u16string units = RemoveTags(RemoveInvisible(ToUtf16(text)));
  if (trim) units = blanksAround.Replace(units, u"");
  std::ranges::replace_if(
      units, [](char16_t c) { return c >= 0xD800 && c < 0xE000; }, u'*');

  bool found;
  const std::string clean = FilterWordManager::Filter(ToUtf8(units), found);
  return maxLength > 0 ? ToUtf8(ToUtf16(clean).substr(0, maxLength)) : clean;
}

std::string InputFilter::OneLine(const std::string& text) {
  static const Pattern blank("[\\t\\r\\n\\p{Z}\\x{2800}]|\\\\n");
  return ToUtf8(blank.Replace(RemoveTags(RemoveInvisible(ToUtf16(text))), u" "));
}
std::string InputFilter::Name(const std::string& text) { return std::string(Trim(OneLine(text))); }
std::string InputFilter::FromOthers(const std::string& text, int maxLength) {
  const std::u16string line = ToUtf16(OneLine(text));
  size_t end = std::min<size_t>(line.size(), maxLength);
  if (end < line.size() && line[end] >= 0xDC00 && line[end] < 0xE000) end--;  // never half a character
  return ToUtf8(std::u16string_view(line).substr(0, end));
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
