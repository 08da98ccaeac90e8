#include "core/data/JsonHelper.h"

#include "engine/type/Error.h"

std::string JsonHelper::FormatJson(std::string_view text) {
  std::string result;
  bool quoted = false;
  int level = 0;
  const auto breakLine = [&] {
    constexpr size_t kMost = 100'000'000;  // a line may begin with as many indents as the text has brackets
    if (level < 0) throw ArgumentError("The JSON text closes more brackets than it opens.");
    if (result.size() > kMost) throw ArgumentError("The JSON text is too deep to be written in lines.");
    result += '\n';
    for (int i = 0; i < level; i++) result += IndentString;
  };

  for (size_t i = 0; i < text.size(); i++) {
    const char c = text[i];
    if (c == '"') {
      size_t backslashes = 0;
      while (backslashes < i && text[i - 1 - backslashes] == '\\') backslashes++;
      if (backslashes % 2 == 0) quoted = !quoted;
    }
    const bool closes = !quoted && (c == '}' || c == ']');
    if (closes) {
      level--;
      breakLine();
    }
    result += c;
    if (quoted) continue;
    if (c == '{' || c == '[') {
      level++;
      breakLine();
    } else if (c == ',') {
      breakLine();
    } else if (c == ':') {
      result += ' ';
    }
  }
  return result;
}
