#include "config/modes/DuelModeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void DuelModeCfgData::Load(const std::string& cfgDataContent) {
  _missions.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int missionID, const Value& row) {
    auto duel = New<DuelData>();
    CfgFields(row).Read("npcPlane", duel->NpcPlane).Read("aiID", duel->AiID).Read("gameTime", duel->GameTime);
    _missions[missionID] = std::move(duel);
  });
}
Ref<DuelData> DuelModeCfgData::GetDuelData(int missionID) const { return Find(_missions, missionID); }
