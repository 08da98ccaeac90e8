#pragma once
#include <string>

/// Cleans what players write before others read it. Lengths count 16-bit units.
class InputFilter {
 public:
  /// The text without tags and invisible characters, and with "*" for emojis and unwanted words. A `maxLength` of 0 is
  /// no limit.
  static std::string Filter(const std::string& text, int maxLength, bool trim);
  /// Without the tags that colour or change a text.
  static std::string CullingRichText(const std::string& text);
  /// The same in one line, and without invisible characters: for names and words that stand in a sentence or below a
  /// mark.
  static std::string OneLine(const std::string& text);
  /// A name that a player has typed, as others will read it.
  static std::string Name(const std::string& text);
  /// A text of another player, as the servers tell it: in one line, and no longer than such a text can be.
  static std::string FromOthers(const std::string& text, int maxLength = LongestName);
  static constexpr int LongestName = 32;
  static constexpr int LongestLine = 120;  // of a chat
  static std::string RemoveNewline(const std::string& text);
  /// The first lines of a text.
  static std::string SplitNewline(const std::string& text, int maxline);
};
