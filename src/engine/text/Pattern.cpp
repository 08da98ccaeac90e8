#include "engine/text/Pattern.h"

#define PCRE2_CODE_UNIT_WIDTH 16
#include <pcre2.h>

#include "engine/text/Text.h"
#include "engine/type/Error.h"

static PCRE2_SPTR Units(std::u16string_view text) { return reinterpret_cast<PCRE2_SPTR>(text.data()); }

static std::string CauseOf(int error) {
  char16_t text[256];
  const int length = pcre2_get_error_message(error, reinterpret_cast<PCRE2_UCHAR*>(text), std::size(text));
  return ToUtf8({text, static_cast<size_t>(std::max(length, 0))});
}

Pattern::Pattern(std::string_view expression, int options) {
  // Without PCRE2_UTF the two halves of an emoji stay two characters, and half a pair is no error.
  uint32_t flags = PCRE2_UCP;
  if (options & AnyCase) flags |= PCRE2_CASELESS;
  if (options & EveryLine) flags |= PCRE2_MULTILINE;
  const std::u16string text = ToUtf16(expression);
  int error;
  size_t offset;
  pcre2_code* code = pcre2_compile(Units(text), text.size(), flags, &error, &offset, nullptr);
  if (!code) {
    throw FormatError("The pattern \"" + std::string(expression) + "\" is wrong at character " +
                      std::to_string(offset + 1) + ": " + CauseOf(error) + ".");
  }
  _code = std::shared_ptr<pcre2_code>(code, pcre2_code_free);
}

std::optional<Pattern::Range> Pattern::Find(std::u16string_view text, size_t from) const {
  const auto* code = static_cast<const pcre2_code*>(_code.get());
  const std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> match(
      pcre2_match_data_create_from_pattern(code, nullptr), pcre2_match_data_free);
  const int found = pcre2_match(code, Units(text), text.size(), from, 0, match.get(), nullptr);
  if (found == PCRE2_ERROR_NOMATCH) return {};
  if (found < 0) throw Error("A pattern could not be searched for: " + CauseOf(found) + ".");
  const size_t* ends = pcre2_get_ovector_pointer(match.get());
  return Range{ends[0], ends[1] - ends[0]};
}

bool Pattern::Matches(std::string_view text) const { return Find(ToUtf16(text)).has_value(); }

std::vector<std::u16string> Pattern::Split(std::u16string_view text) const {
  std::vector<std::u16string> parts;
  size_t start = 0;
  size_t from = 0;
  while (from <= text.size()) {
    const auto match = Find(text, from);
    if (!match) break;
    parts.emplace_back(text.substr(start, match->Start - start));
    start = match->Start + match->Length;
    from = match->Length > 0 ? start : start + 1;  // the same empty match would be found for ever
  }
  parts.emplace_back(text.substr(start));
  return parts;
}

std::u16string Pattern::Replace(std::u16string_view text, std::u16string_view replacement) const {
  std::u16string result;
  for (const std::u16string& part : Split(text)) {
    result.append(part).append(replacement);
  }
  return result.substr(0, result.size() - replacement.size());
}
