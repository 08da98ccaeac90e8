#include "config/modes/CoModeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void CoModeCfgData::Load(const std::string& cfgDataContent) {
  _missions.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int missionID, const Value& row) {
    auto mission = New<COWaveData>();
    const CfgFields fields(row);
    fields.Read("exp", mission->Exp).Read("gold", mission->Gold);
    for (const Value& text : fields.NeedList("wave")) {
      auto& wave = mission->waveList.emplace_back();
      for (const std::string& item : DataUtil::ParseStringList(text.Text(), ',')) {
        wave.push_back(NPCWaveItem::Parse(item));
      }
    }
    _missions[missionID] = std::move(mission);
  });
}
Ref<COWaveData> CoModeCfgData::GetCOWaveData(int missionID) const { return Find(_missions, missionID); }
