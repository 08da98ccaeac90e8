#include "text/KeyWordFilter.h"

#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "text/ChineseCharacters.h"

const KeyWordFilterNode* KeyWordFilterNode::Find(char16_t character) const {
  const auto node = std::ranges::lower_bound(Child, character, {}, &KeyWordFilterNode::Character);
  return node != Child.end() && node->Character == character ? &*node : nullptr;
}

std::u16string KeyWordFilter::Translation(std::u16string_view text) {
  std::u16string result(text);
  for (char16_t& c : result) {
    if (c >= u'！' && c <= u'～') c -= u'！' - u'!';
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    c = Simplified(c);
  }
  return result;
}

bool KeyWordFilter::IsSkip(char16_t c) {
  return c < 0x80 && !(c >= '0' && c <= '9') && !(c >= 'A' && c <= 'Z') && !(c >= 'a' && c <= 'z');
}

KeyWordFilter::Root KeyWordFilter::Init(const std::vector<std::string>& words) {
  std::set<std::u16string> sorted;
  for (const std::string& word : words) {
    std::u16string letters = Translation(ToUtf16(word));
    std::erase_if(letters, IsSkip);  // texts are searched without such characters
    sorted.insert(std::move(letters));
  }
  sorted.erase(u"");
  if (sorted.empty()) return {};

  // In sorted order a word shares its first nodes with the one before, and all others come behind those.
  const auto root = std::make_shared<KeyWordFilterNode>();
  for (const std::u16string& word : sorted) {
    KeyWordFilterNode* node = root.get();
    for (const char16_t c : word) {
      if (node->Child.empty() || node->Child.back().Character != c) node->Child.push_back({c, false, {}});
      node = &node->Child.back();
    }
    node->IsEnd = true;
  }
  return root;
}

/// Ends the entries of a list that let harmless words pass.
constexpr char16_t kHarmless = u'…';

/// Whether the character is of a language that puts blanks between its words.
static bool IsLetter(char16_t c) { return c < 0x80 ? !KeyWordFilter::IsSkip(c) : c >= u'À' && c <= u'ԯ'; }
static bool IsInsideWord(std::u16string_view text, size_t place) {
  return place > 0 && place < text.size() && IsLetter(text[place - 1]) && IsLetter(text[place]);
}

std::map<size_t, size_t> KeyWordFilter::Find(const Root& root, std::u16string_view text) {
  if (!root) throw ArgumentError("未初始化");
  const std::u16string plain = Translation(text);
  std::map<size_t, size_t> matches;
  for (size_t start = 0; start < plain.size();) {
    const KeyWordFilterNode* node = root.get();
    size_t end = start;  // behind the last letter that the tree knows
    for (size_t at = start; at < plain.size(); at++) {
      if (end > start && !node->IsEnd && IsSkip(plain[at])) continue;
      const KeyWordFilterNode* next = node->Find(plain[at]);
      if (!next) break;
      node = next;
      end = at + 1;
    }
    const bool isApart = std::any_of(plain.begin() + start, plain.begin() + end, IsSkip);
    const bool isMatch = node->IsEnd && !(isApart && (IsInsideWord(plain, start) || IsInsideWord(plain, end)));
    const bool isHarmless = !node->IsEnd && !isApart && node->Find(kHarmless);
    if (isMatch) matches[start] = end - start;
    start = isMatch || isHarmless ? end : start + 1;
  }
  return matches;
}

bool KeyWordFilter::Find(const Root& root, const std::string& text, std::vector<std::string>& keyWords) {
  keyWords.clear();
  const std::u16string units = ToUtf16(text);
  for (const auto& [start, length] : Find(root, units)) {
    std::string word = ToUtf8(std::u16string_view(units).substr(start, length));
    if (std::ranges::find(keyWords, word) == keyWords.end()) keyWords.push_back(std::move(word));
  }
  return !keyWords.empty();
}

std::string KeyWordFilter::Replace(const Root& root, const std::string& text, bool& containFilterWorld) {
  std::u16string units = ToUtf16(text);
  const auto matches = Find(root, units);
  containFilterWorld = !matches.empty();
  if (matches.empty()) return text;
  for (const auto& [start, length] : matches) std::fill_n(units.begin() + start, length, u'*');
  return ToUtf8(units);
}
