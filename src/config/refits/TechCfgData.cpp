/*
 * Joins a tree of positions shared by all planes with each plane's list of technologies on them.
 * Prices hang on positions, so a technology id is first turned into its position on the plane.
 * Whether a position is open depends on the levels reached before it, compared with the limits in
 * `TechLimitCfgData`. That table and the plane table are fetched at the time of the call, not
 * while loading.
 */
#include "config/refits/TechCfgData.h"

#include "config/CfgDataCollection.h"
#include "config/CfgRows.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "core/data/Find.h"

// ---------------------------------------------------------------- reading

template <class T>
static void AddPosition(std::map<int, T>& map, int pos, T value) {
  // `emplace` doesn't replace an entry, so a repeated position ends the load with an error instead
  // of silently winning or losing.
  if (!map.emplace(pos, std::move(value)).second)
    throw FormatError("Position " + std::to_string(pos) + " comes twice.");
}

static std::map<int, std::vector<ResCost>> ReadPrices(const char* file, ResCost (*read)(const std::string& text)) {
  // The result is built apart from the members: if a row throws, the caller's old prices are still
  // there.
  std::map<int, std::vector<ResCost>> prices;
  CfgRows(file).Each<int>([&](int pos, const Value& row) {
    std::vector<ResCost> levels;
    // The level key is not read; the first price counts as level 1, the second as level 2.
    for (const auto& [level, price] : row.Entries()) levels.push_back(read(price.Text()));
    AddPosition(prices, pos, std::move(levels));
  });
  return prices;
}
/// "g:100" is gold, all else diamonds.
static ResCost ReadShortPrice(const std::string& text) {
  const auto parts = Split(text, ':');
  // "100" has only one part and throws. "g:100" has two and becomes 100 gold.
  if (parts.size() < 2) throw FormatError("\"" + text + "\" is no price like \"g:100\".");
  return {parts[0] == "g" ? CostType::gold : CostType::diamond, DataUtil::Parse<int>(parts[1])};
}

void TechCfgData::LoadConfig() {
  _fixedPosTree.clear();
  CfgRows("techFixedPosTree").Each<int>([&](int pos, const Value& before) {
    AddPosition(_fixedPosTree, pos, DataUtil::ParseIntList(before.As<std::string>(), ','));
  });
  // The last key of the sorted map is the highest position, not the count: positions 1, 2 and 5
  // give 5.
  TotalTechNum = _fixedPosTree.empty() ? 0 : std::max(0, _fixedPosTree.rbegin()->first);

  _techMapIdDic.clear();
  CfgRows("techIdMap").Each<int>([&](int planeId, const Value& ids) {
    _techMapIdDic[planeId] = DataUtil::ParseIntList(ids.As<std::string>(), ',');
  });

  _techPriceDic = ReadPrices("techPrice", ReadShortPrice);
  _darkTechPriceDic = ReadPrices("techPriceDark", ResCost::FromString);
}

// ---------------------------------------------------------------- the tree

std::vector<int> TechCfgData::GetPrePos(int curPos) const {
  const auto before = _fixedPosTree.find(curPos);
  if (before != _fixedPosTree.end()) return before->second;
  Log::Error(std::to_string(curPos) + " invalid");
  // `IsOpen` relies on getting the position itself back: it takes that as open.
  return {curPos};
}
int TechCfgData::GetTechIdOnPosition(int planeId, int pos) const {
  const auto plane = _techMapIdDic.find(planeId);
  if (plane == _techMapIdDic.end()) {
    Log::Error(std::to_string(planeId) + "   not config in tree");
    return pos;
  }
  // Positions count from 1 and the list from 0, so position 1 reads entry 0.
  if (pos >= 1 && pos <= std::ssize(plane->second)) return plane->second[pos - 1];
  Log::Error("_pos:" + std::to_string(pos) + " out ");
  return 0;
}
int TechCfgData::GetTechPosition(int planeId, int techId) const {
  const auto plane = _techMapIdDic.find(planeId);
  if (plane == _techMapIdDic.end()) return 0;
  const auto at = std::ranges::find(plane->second, techId);
  // The reverse of `GetTechIdOnPosition`. The added 1 keeps 0 free to mean that the technology is
  // not there.
  return at == plane->second.end() ? 0 : static_cast<int>(at - plane->second.begin()) + 1;
}
std::vector<int> TechCfgData::GetPlaneTechList(int planeId) const {
  const auto plane = _techMapIdDic.find(planeId);
  if (plane != _techMapIdDic.end()) return plane->second;
  Log::Error(std::to_string(planeId) + "  not confi technology list!");
  return {};
}
std::map<int, int> TechCfgData::GetFullTech(int planeId) const {
  const auto& limits = CfgDataCollection::Get<TechLimitCfgData>();
  std::map<int, int> levels;
  for (const int techId : GetPlaneTechList(planeId)) {
    levels[techId] = limits->GetPlaneTechnologyMaxLevel(planeId, techId);
  }
  return levels;
}
bool TechCfgData::IsOpen(int planeId, int pos, const std::map<int, int>& levels) const {
  // What has been developed once stays open, whatever the levels before it are.
  if (Find(levels, GetTechIdOnPosition(planeId, pos)) >= 1) return true;
  const auto full = GetFullTech(planeId);
  return std::ranges::any_of(GetPrePos(pos), [&](int before) {
    const int techId = GetTechIdOnPosition(planeId, before);
    // If the one before has a highest level of 5, level 5 opens this position and level 4 does
    // not. A position that comes back as its own predecessor is open at once.
    return before == pos || Find(levels, techId) >= Find(full, techId);
  });
}

// ---------------------------------------------------------------- prices

std::optional<ResCost> TechCfgData::GetPriceAtPos(const Prices& prices, int posOnTree, int techLevel) {
  // Level 0 and below cost the same as level 1.
  const int level = std::max(techLevel, 1);
  const auto levels = prices.find(posOnTree);
  // Unlike attribute values, prices don't go on beyond the last level: with three prices, level 4
  // is logged and has none.
  if (levels != prices.end() && level <= std::ssize(levels->second)) return levels->second[level - 1];
  Log::Error(Format("pos : {0}   leve:{1}  not config!", posOnTree, level));
  return {};
}
std::optional<ResCost> TechCfgData::GetPrice(int planeId, int techId, int level) const {
  // A technology that the plane lacks is looked up at position 0, which gives a logged miss unless
  // the price table has such a row.
  const auto price = GetPriceAtPos(_techPriceDic, GetTechPosition(planeId, techId), level);
  if (!price) return {};
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  return plane ? price->Times(plane->TechPriceMult) : price;
}
std::optional<ResCost> TechCfgData::GetPrice_Dark(int planeId, int techId, int level) const {
  // These prices are returned as the table has them, without the plane's `TechPriceMult`.
  return GetPriceAtPos(_darkTechPriceDic, GetTechPosition(planeId, techId), level);
}
