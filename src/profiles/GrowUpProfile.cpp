#include "profiles/GrowUpProfile.h"

#include "activities/data/GrowUpCfgData.h"
#include "config/CfgDataCollection.h"
#include "engine/asset/Json.h"
#include "server/UserProfile.h"

void GrowUpProfile::Load(const std::string& jsonContent) {
  _received = FromValue<std::vector<int>>(Json::Parse(jsonContent));
}

GrowUpPointStatus GrowUpProfile::GetGrowUpPointStatus(int level) const {
  const auto point = CfgDataCollection::GetGrowUpCfgData()->GetGrowUpPoint(level);
  if (!point || UserProfile::Inst()->Level < level) return GrowUpPointStatus::Lock;
  return std::ranges::count(_received, level) ? GrowUpPointStatus::Recieved : GrowUpPointStatus::Achieve;
}
