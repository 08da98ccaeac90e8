#include "config/modes/BossModeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void BossModeCfgData::Load(const std::string& cfgDataContent) {
  _missions.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int missionID, const Value& row) {
    auto mission = New<BossWaveData>();
    const CfgFields fields(row);
    fields.Read("boss", mission->BossAiID);
    for (const Value& wave : fields.NeedList("wave")) mission->waveList.push_back(NPCWaveItem::Parse(wave.Text()));
    _missions[missionID] = std::move(mission);
  });
}
Ref<BossWaveData> BossModeCfgData::GetBossWaveData(int missionID) const { return Find(_missions, missionID); }
