#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// Words as a tree: each step down is their next character.
struct KeyWordFilterNode {
  char16_t Character = 0;
  bool IsEnd = false;                    // of a word
  std::vector<KeyWordFilterNode> Child;  // by character

  const KeyWordFilterNode* Find(char16_t character) const;
};

/// Finds words in texts, however they are written: in capitals, wide letters or traditional Chinese, or with blanks and
/// signs between the letters.
class KeyWordFilter {
 public:
  using Root = std::shared_ptr<const KeyWordFilterNode>;

  /// None when there are no words.
  static Root Init(const std::vector<std::string>& words);

  // These throw ArgumentError without a tree.
  /// The text with each character of a word replaced by "*", and those between them too.
  static std::string Replace(const Root& root, const std::string& text, bool& containFilterWorld);
  /// Gives what was found, each once.
  static bool Find(const Root& root, const std::string& text, std::vector<std::string>& keyWords);
  /// The length of each match by where it starts. A match is as long as the tree allows: with "ab" and "abcd" there is
  /// none in "abcx". One that goes over several words begins and ends with them: "go home" is none in "Ego home".
  static std::map<size_t, size_t> Find(const Root& root, std::u16string_view text);

  /// The text in the form in which words are compared, character for character.
  static std::u16string Translation(std::u16string_view text);
  /// What may stand between the letters of a word.
  static bool IsSkip(char16_t c);
};
