#include "config/modes/ScuffleModeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void ScuffleModeCfgData::Load(const std::string& cfgDataContent) {
  _missions.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int missionID, const Value& row) {
    auto scuffle = New<ScuffleData>();
    const CfgFields fields(row);
    fields.Read("aiID", scuffle->AiID).Read("gameTime", scuffle->GameTime);
    scuffle->NpcPlaneList = DataUtil::ParseIntList(fields.Need("planes").Text(), ',');
    _missions[missionID] = std::move(scuffle);
  });
}
Ref<ScuffleData> ScuffleModeCfgData::GetScuffleData(int missionID) const { return Find(_missions, missionID); }
