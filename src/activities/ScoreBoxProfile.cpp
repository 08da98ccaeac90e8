#include "activities/ScoreBoxProfile.h"

#include "activities/data/ScoreBoxCfgData.h"
#include "config/CfgDataCollection.h"
#include "config/DataUtil.h"
#include "engine/asset/Json.h"

void ScoreBoxProfile::Load(const std::string& jsonContent) {
  _boxes.clear();
  const Value record = Json::Parse(jsonContent);
  Score = DataUtil::TryGetInt(record, "sc", 0);
  for (const auto& [key, box] : record["box"].Entries()) {
    const int id = DataUtil::Parse<int>(key.Text);
    if (!CfgDataCollection::GetScoreBoxCfgData()->GetScoreBoxCfgDetail(id)) continue;
    _boxes.push_back({id, DataUtil::TryGetInt(box, "rcv", 0)});
  }
  std::ranges::sort(_boxes, {}, &ScoreBoxRecordDetail::id);
}
