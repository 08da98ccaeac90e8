/*
 * Loads the plane catalogue, sorts it for display and answers what a player can unlock or buy. The
 * purchase rules combine the catalogue's rows with the player's profile, so their answers change
 * as the player progresses, while the catalogue stays as loaded. The order of `_dataList` matters
 * beyond display: it also decides which plane precedes another when buying in advance. Random
 * selections work on copies of the list and leave that order alone.
 */
#include "config/planes/PlaneEtcInfoCfgData.h"

#include "config/CfgRows.h"
#include "core/math/RandomUtils.h"
#include "engine/object/Random.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"

static Ref<PlaneEtcInfo> ReadPlane(int id, const Value& row) {
  if (!row.IsDictionary()) row.ThrowCast("Dictionary");
  // A missing number counts as 0, whereas the two price multipliers below fall back to 1, which
  // leaves a price unchanged.
  const auto number = [&](std::string_view key) { return DataUtil::TryGetInt(row, key, 0); };
  auto plane = New<PlaneEtcInfo>();
  plane->Id = id;
  plane->Category = DataUtil::TryGetEnum<PlaneCategory>(row, "cat");
  plane->Ord = number("ord");
  plane->AvailableLimit = DataUtil::TryGetEnum<PlaneAvailableLimit>(row, "avl");
  plane->UnlockType = DataUtil::TryGetEnum<PlaneUnlockType>(row, "ulkt");
  plane->UnlockArg = number("ulka");
  plane->Price = ResCost(DataUtil::TryGetEnum<CostType>(row, "priTyp"), number("pri"));
  plane->AdvPri = number("advPri");
  plane->PshPri = number("pshPri");
  plane->ActPri = number("actPri");
  plane->GifPri = number("gifPri");
  plane->Scale = DataUtil::TryGetFloat(row, "sca", 0);
  plane->TPS = DataUtil::TryGetEnum<TechnologPriceSys>(row, "tps");
  plane->PushOrder = number("psh");
  plane->TechPriceMult = DataUtil::TryGetFloat(row, "tpm", 1);
  plane->EquipPriceMult = DataUtil::TryGetFloat(row, "epm", 1);
  return plane;
}

void PlaneEtcInfoCfgData::LoadConfig() {
  const CfgRows rows("planeEtcInfo");
  if (!rows) return;
  rows.Each<int>([&](int id, const Value& row) { _dataList.push_back(ReadPlane(id, row)); });
  // Must happen before the sort, because the basic plane is the first of the file and not the one
  // with the lowest `Ord`. If the file begins with `Ord` 5 and then 1, the basic plane is the one
  // with 5, though it ends up second in the list.
  if (!_dataList.empty()) _basicPlaneInfo = _dataList.front();
  // Stable, so planes with the same `Ord` keep the order of the file.
  std::ranges::stable_sort(_dataList, {}, [](const auto& plane) { return plane->Ord; });
}

int PlaneEtcInfoCfgData::GetBasicPlane() const { return _basicPlaneInfo ? _basicPlaneInfo->Id : 0; }

Ref<PlaneEtcInfo> PlaneEtcInfoCfgData::GetPlaneEtcInfo(int planeId) const {
  const auto plane = std::ranges::find(_dataList, planeId, [](const auto& row) { return row->Id; });
  return plane == _dataList.end() ? nullptr : *plane;
}
bool PlaneEtcInfoCfgData::IsPushPlane(int planeId) const {
  const auto plane = GetPlaneEtcInfo(planeId);
  return plane && plane->AvailableLimit == PlaneAvailableLimit::push;
}
bool PlaneEtcInfoCfgData::IsValidPlane(int planeId) const { return GetPlaneEtcInfo(planeId) != nullptr; }
PlaneCategory PlaneEtcInfoCfgData::GetPlaneCategory(int planeId) const {
  const auto plane = GetPlaneEtcInfo(planeId);
  // `None` could also be a category from the file, so the log is what tells an unknown id apart.
  if (!plane) Log::Error(std::to_string(planeId) + " not config!");
  return plane ? plane->Category : PlaneCategory::None;
}

// ---------------------------------------------------------------- for the player

int PlaneEtcInfoCfgData::FindPreSameUnlockTypePlane(int planeId) const {
  const auto plane = GetPlaneEtcInfo(planeId);
  if (!plane) return planeId;
  const PlaneUnlockType way = plane->UnlockType;
  // Only levels and stars form a sequence; with other ways to unlock, a plane has no predecessor.
  if (way != PlaneUnlockType::level && way != PlaneUnlockType::starNum) return planeId;

  int before = planeId;
  // The last match before the plane wins. If planes 1, 3 and 4 open by level and 2 by stars, in
  // this order, 4 gives 3, while 1 and 2 give themselves. Planes that are not available by
  // unlocking are passed over.
  for (const auto& row : _dataList) {
    if (row == plane) break;
    if (row->AvailableLimit == PlaneAvailableLimit::unlock && row->UnlockType == way) before = row->Id;
  }
  return before;
}
bool PlaneEtcInfoCfgData::CanAdvanceBuy(int planeId) const {
  const auto plane = GetPlaneEtcInfo(planeId);
  if (!plane || plane->UnlockType == PlaneUnlockType::medal) return false;
  const int before = FindPreSameUnlockTypePlane(planeId);
  if (before < 1) return false;
  // The first plane of a sequence can be bought at once, a later one only when the player owns its
  // predecessor. This keeps players from skipping ahead.
  return before == planeId || ProfileMgr::Get<PlaneProfile>()->ContainsPlane(before);
}
bool PlaneEtcInfoCfgData::IsPlaneUnlocked(int planeId) const {
  const auto plane = GetPlaneEtcInfo(planeId);
  return plane && ProfileUtils::CheckPlaneUnlocked(plane->UnlockType, plane->UnlockArg);
}
void PlaneEtcInfoCfgData::GetPurchaseInfo(int planeId, int& flag, ResCost& cost) const {
  flag = 0;
  const auto plane = GetPlaneEtcInfo(planeId);
  if (!plane) return;
  // Comes before the purchase in advance, so an unlocked plane costs its normal price and not
  // `AdvPri`. Planes on offer skip the unlock condition altogether.
  if (IsPushPlane(planeId) || IsPlaneUnlocked(planeId)) {
    cost = plane->Price;
    flag = 1;
  } else if (CanAdvanceBuy(planeId)) {
    cost = ResCost(CostType::diamond, plane->AdvPri);
    flag = 2;
  }
}
std::vector<int> PlaneEtcInfoCfgData::GetCurrentUnlockedAndOwnedPlane() const {
  std::vector<int> planes;
  for (const auto& row : _dataList) {
    // Planes on offer are left out even if the player owns them.
    if (row->AvailableLimit == PlaneAvailableLimit::push) continue;
    if (IsPlaneUnlocked(row->Id) || ProfileMgr::Get<PlaneProfile>()->ContainsPlane(row->Id)) planes.push_back(row->Id);
  }
  return planes;
}

// ---------------------------------------------------------------- lists

static std::vector<int> IdsOf(const PlaneEtcInfoCfgData::Rows& rows) {
  std::vector<int> ids;
  for (const auto& row : rows) ids.push_back(row->Id);
  return ids;
}
static void SortFromHighestId(PlaneEtcInfoCfgData::Rows& rows) {
  std::ranges::sort(rows, std::greater(), [](const auto& row) { return row->Id; });
}

std::vector<int> PlaneEtcInfoCfgData::GetPlaneList(PlaneCategory category) const {
  return IdsOf(GetPlaneEtcInfoList(category));
}
std::vector<int> PlaneEtcInfoCfgData::GetPlaneList() const { return IdsOf(_dataList); }
PlaneEtcInfoCfgData::Rows PlaneEtcInfoCfgData::GetPlaneEtcInfoList(PlaneCategory category) const {
  Rows rows;
  std::ranges::copy_if(_dataList, std::back_inserter(rows), [&](const auto& row) { return row->Category == category; });
  return rows;
}

PlaneEtcInfoCfgData::Rows PlaneEtcInfoCfgData::GetPlaneEtcInfoList(PlaneCategory lowCat, PlaneCategory highCat,
                                                                   int num) const {
  // The two classes may come in either order.
  const auto [lowest, highest] = std::minmax(lowCat, highCat);
  constexpr int kMost = 100;  // no battle has more planes, but a script could ask for them
  // A negative number counts as 0, which `resize` below could not take.
  const int count = std::clamp(num, 0, kMost);
  Rows rows;
  // `None` is not in this list, so planes without a class are not drawn even if the range includes
  // it.
  for (const PlaneCategory category : {PlaneCategory::B, PlaneCategory::A, PlaneCategory::S, PlaneCategory::X}) {
    if (category >= lowest && category <= highest)
      std::ranges::copy(GetPlaneEtcInfoList(category), std::back_inserter(rows));
  }
  while (std::ssize(rows) < count) rows.push_back(_basicPlaneInfo);

  // Needs the padding above, which makes sure that `rows` has at least `count` entries. Asked for
  // 3 out of 5 planes, it swaps each of the first three places with a random one of all five, and
  // the cut then keeps those three. With too few planes, the basic one can appear several times.
  for (int i = 0; i < count; i++) std::swap(rows[i], rows[Random::Range(0, static_cast<int>(rows.size()))]);
  rows.resize(count);
  SortFromHighestId(rows);
  return rows;
}
PlaneEtcInfoCfgData::Rows PlaneEtcInfoCfgData::GetPlaneEtcInfoList(const std::vector<int>& planeIDList,
                                                                   const std::vector<float>& probList, int num) const {
  Rows rows;
  for (const int id : Tarn::RandomUtils::RandomChoose(planeIDList, probList, num, false)) {
    // Chosen ids that the catalogue lacks are dropped, so there can be fewer than `num` rows.
    if (const auto plane = GetPlaneEtcInfo(id)) rows.push_back(plane);
  }
  // The order of the draw is lost here; callers get the planes by id.
  SortFromHighestId(rows);
  return rows;
}
