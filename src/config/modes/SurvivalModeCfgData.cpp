#include "config/modes/SurvivalModeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void SurvivalModeCfgData::Load(const std::string& cfgDataContent) {
  _waves.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([&](const Value& row) {
    auto wave = New<SurvivalWaveData>();
    wave->WaveID = MaxWave() + 1;
    const CfgFields fields(row);
    fields.Read("exp", wave->Exp).Read("gold", wave->Gold).Read("diamond", wave->Diamond).Read("dist", wave->Distance);
    for (const std::string& item : DataUtil::ParseStringList(fields.Need("npc").Text(), ',')) {
      const bool single = item.find('x') == item.npos;
      wave->WaveItemList.push_back(NPCWaveItem::Parse(single ? item + "x1" : item));
    }
    _waves.push_back(std::move(wave));
  });
}

Ref<SurvivalWaveData> SurvivalModeCfgData::GetWaveData(int waveID) const {
  return _waves.empty() ? nullptr : _waves[std::clamp(waveID, 1, MaxWave()) - 1];
}
