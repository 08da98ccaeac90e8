#pragma once
#include <string>
#include <string_view>

#include "engine/type/Value.h"

/// JSON texts as values. Objects become dictionaries in the order of the text, whole numbers 64-bit integers, all other
/// numbers doubles.
class Json {
 public:
  /// None when the text is empty or no JSON. Never throws.
  static Value Parse(std::string_view text);
  /// For content of our own: throws FormatError with file, line, column and cause.
  static Value ParseFile(std::string_view text, std::string_view file);

  /// Sets the record's public fields from the members of the same names, nested records and lists of records too. A
  /// field that is absent keeps its value; so does a bad one, which is logged. False when the text is no JSON object.
  template <class T>
  static bool Fill(std::string_view text, T& record) {
    const Value members = Parse(text);
    return members.Kind() == ValueKind::Dictionary && FillRecord(record, members);
  }

  /// Enumerations are written by name, described records field by field, whatever else JSON does not know as its text.
  static std::string Write(const Value& value, bool indented = false);
};
