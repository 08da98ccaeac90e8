#include "server/calls/ChestRewardResponseItem.h"

#include "config/CfgDataCollection.h"
#include "config/DataUtil.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"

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

static std::optional<int> IdBehind(std::string_view kind, const std::string& resId) {
  return resId.starts_with(kind) ? ParseNumber<int>(resId.substr(kind.size())) : std::nullopt;
}
std::optional<int> ChestRewardResponseItem::PlaneOf(const std::string& resId) { return IdBehind("FJ_", resId); }
std::optional<int> ChestRewardResponseItem::CoatOf(const std::string& resId) { return IdBehind("TZ_", resId); }
std::optional<int> ChestRewardResponseItem::FrameOf(const std::string& resId) { return IdBehind("XK_", resId); }

int ChestRewardResponseItem::CoinsInPlaceOf(PlaneCategory plane) { return 2 * static_cast<int>(plane); }
int ChestRewardResponseItem::CoinsInPlaceOf(const std::string& resId) {
  constexpr int kFrame = 4;
  if (FrameOf(resId)) return kFrame;
  const auto coat = CoatOf(resId) ? CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(*CoatOf(resId)) : nullptr;
  const auto plane = coat ? coat->plane : PlaneOf(resId);
  return plane ? CoinsInPlaceOf(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(*plane)) : 0;
}
