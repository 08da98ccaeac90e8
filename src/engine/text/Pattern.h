#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A regular expression. It sees texts as 16-bit units, so "\p{Cs}" finds the halves of an emoji.
class Pattern {
 public:
  enum Option { None = 0, AnyCase = 1, EveryLine = 2 };  // EveryLine: "^" and "$" also stand at line breaks
  struct Range {
    size_t Start;
    size_t Length;
  };

  /// Throws FormatError when the expression is wrong.
  explicit Pattern(std::string_view expression, int options = None);

  /// Whether it matches somewhere in the text.
  bool Matches(std::string_view text) const;
  /// The first match at or behind `from`.
  std::optional<Range> Find(std::u16string_view text, size_t from = 0) const;
  /// Puts `replacement`, as it is, in the place of every match.
  std::u16string Replace(std::u16string_view text, std::u16string_view replacement) const;
  /// What lies between the matches.
  std::vector<std::u16string> Split(std::u16string_view text) const;

 private:
  std::shared_ptr<const void> _code;
};
