#pragma once
#include <string>
#include <string_view>

/// Breaks a JSON text into lines, for people. To write a value with indents, see `Json::Write`.
class JsonHelper {
 public:
  static constexpr std::string_view IndentString = "    ";

  /// The text is not checked, but throws ArgumentError when it closes more brackets than it opens.
  static std::string FormatJson(std::string_view text);
};
