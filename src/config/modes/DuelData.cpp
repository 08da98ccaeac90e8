#include "config/modes/DuelData.h"

#include "engine/text/Text.h"

std::string DuelData::ToString() const {
  return Format("[DuelData: npcPlane={0}, aiID={1}, gameTime={2}]", NpcPlane, AiID, GameTime);
}
