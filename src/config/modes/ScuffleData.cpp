#include "config/modes/ScuffleData.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string ScuffleData::ToString() const {
  return Format("[ScuffleData: aiID={0}, gameTime={1}, npcPlaneList={2}]", AiID, GameTime,
                Json::Write(ToValue(NpcPlaneList)));
}
