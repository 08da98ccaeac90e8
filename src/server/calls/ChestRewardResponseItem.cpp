#include "server/calls/ChestRewardResponseItem.h"

#include "config/DataUtil.h"

std::string ChestRewardResponseItem::ToString() const {
  return Format("[ChestRewardResponseItem: resId={0}, amount={1}, extra={2}, extraMsg={3}]", resId, amount, extra,
                extraMsg);
}

std::vector<ChestRewardResponseItem> ChestRewardResponseItem::Parse(const std::string& reward) {
  std::vector<ChestRewardResponseItem> items;
  for (const ActivityRes& res : DataUtil::ParseActivityResList(reward, ',', ':'))
    items.push_back({.resId = res.ID, .amount = res.Amount});
  return items;
}
std::optional<int> ChestRewardResponseItem::PlaneOf(const std::string& resId) {
  constexpr std::string_view kPlane = "FJ_";
  return resId.starts_with(kPlane) ? ParseNumber<int>(resId.substr(kPlane.size())) : std::nullopt;
}
