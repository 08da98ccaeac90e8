#include "config/modes/NPCWaveItem.h"

#include "config/DataUtil.h"
#include "engine/text/Text.h"

NPCWaveItem NPCWaveItem::Parse(std::string_view text) {
  const auto parts = Split(text, 'x');
  if (parts.size() < 2) throw FormatError("\"" + std::string(text) + "\" is no part of a wave like \"11001x2\".");
  return {DataUtil::Parse<int>(parts[0]), DataUtil::Parse<int>(parts[1])};
}

std::string NPCWaveItem::ToString() const { return Format("[NPCWaveItem: level={0}, amount={1}]", AiID, Amount); }
