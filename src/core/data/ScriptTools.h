#pragma once
#include <string>
#include <string_view>

class ScriptTools {
 public:
  /// Without the comments that stand alone in their lines: "// ..." and "/* ... */".
  static std::string StripComments(std::string_view text);
};
