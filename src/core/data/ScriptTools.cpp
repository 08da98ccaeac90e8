#include "core/data/ScriptTools.h"

#include "engine/text/Pattern.h"
#include "engine/text/Text.h"

std::string ScriptTools::StripComments(std::string_view text) {
  static const Pattern lines(R"(^\s*//.*$)", Pattern::EveryLine);
  static const Pattern blocks(R"(^\s*/\*(\s|\S)*?\*/\s*$)", Pattern::EveryLine);
  return ToUtf8(blocks.Replace(lines.Replace(ToUtf16(text), u""), u""));
}
