#include "activities/ScoreBoxProfile.h"

#include "activities/data/tasks/ScoreBoxCfgData.h"
#include "config/CfgDataCollection.h"
#include "engine/asset/Json.h"

void ScoreBoxProfile::Load(const std::string& jsonContent) {
  _boxes.clear();
  const Value record = Json::Parse(jsonContent);
  Score = record.Entries().GetInt("sc");
  for (const auto& [id, box] : ReadNumbered<Dictionary>(record["box"])) {
    if (CfgDataCollection::GetScoreBoxCfgData()->GetScoreBoxCfgDetail(id)) _boxes.push_back({id, box.GetInt("rcv")});
  }
}
