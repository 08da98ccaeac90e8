#pragma once
#include <string>
#include <string_view>

/// Prepares the texts of scripts.
class ScriptTools {
 public:
  /// Without the comments that stand alone in their lines: "// ..." and "/* ... */".
  static std::string StripComments(std::string_view text);
};
