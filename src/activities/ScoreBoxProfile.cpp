#include "activities/ScoreBoxProfile.h"

#include "activities/data/ScoreBoxCfgData.h"
#include "config/CfgDataCollection.h"
#include "config/DataUtil.h"
#include "engine/asset/Json.h"

void ScoreBoxProfile::Load(const std::string& jsonContent) {
  _boxes.clear();
  const Value record = Json::Parse(jsonContent);
  Score = record.Entries().GetInt("sc");
  for (const auto& [key, box] : record["box"].Entries()) {
    const int id = DataUtil::Parse<int>(key.Text);
    if (!CfgDataCollection::GetScoreBoxCfgData()->GetScoreBoxCfgDetail(id)) continue;
    _boxes.push_back({id, box.Entries().GetInt("rcv")});
  }
  std::ranges::sort(_boxes, {}, &ScoreBoxRecordDetail::id);
}
