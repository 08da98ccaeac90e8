/*
 * Loads the lucky chests and their possible rewards. Prices and draw counts are kept for each
 * chest, but rewards are kept once for each pair, so every reward getter first maps the chest id
 * with PoolOf. Planes come from one file and other rewards from a file for each pair; both also
 * feed the weighted list that GetChances returns.
 */
#include "config/economy/LuckyChestCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

/// Both chests of a pair have their rewards under the id of the second one.
static int PoolOf(int chestId) { return chestId == 1 || chestId == 3 || chestId == 5 ? chestId + 1 : chestId; }

static Ref<LuckyChestCfgItem> ReadChest(int id, const Value& row) {
  auto chest = New<LuckyChestCfgItem>();
  chest->id = id;
  const CfgFields fields(row);
  // A chest whose row has no readable fields still exists, with its id and default values.
  if (!fields.Readable()) return chest;
  fields.Read("priT", chest->priceType)
      .Read("priV", chest->priceValue)
      .Read("priV2", chest->priceValueSec)
      .Read("sca", chest->scale)
      .Read("rst", chest->resetInterval)
      .Read("prop", chest->propNum)
      .Read("rwd", chest->rewardNum);
  // 24 becomes 86400 seconds. Negative values mean no free draws and stay as they are.
  if (chest->resetInterval > 0) chest->resetInterval *= 3600;  // the file counts hours
  return chest;
}

void LuckyChestCfgData::LoadConfig() {
  _chests.clear();
  if (const CfgRows rows("luckyChest"); rows) {
    rows.EachGood<int>([&](int id, const Value& row) { _chests[id] = ReadChest(id, row); });
  }

  _planes.clear();
  // Cleared once, before both steps that append to it. Planes must be loaded first, because
  // GetChances promises them at the front.
  _chances.clear();
  if (const CfgRows rows("luckyChestPlaneProb"); rows) {
    rows.EachGood<int>([&](int id, const Value& row) {
      // Rows under the first id of a pair are ignored, since no getter would ever look there.
      if (PoolOf(id) != id || !CfgFields(row).Readable()) return;
      std::vector<int> planes;
      for (const auto& [plane, weight] : row.Entries()) {
        planes.push_back(DataUtil::Parse<int>(plane.Text));
        // Plane 201 becomes "FJ_201:1", one plane; a weight that is no number counts as 1.
        _chances[id].push_back({"FJ_" + plane.Text + ":1", weight.To(1)});
      }
      _planes[id] = std::move(planes);
    });
  }

  _others.clear();
  for (const int id : {2, 4, 6}) {
    const CfgRows rows("luckyChestRwd_" + std::to_string(id));
    if (!rows) continue;
    rows.Each<std::string>([&](const std::string& reward, const Value& row) {
      const int amount = CfgFields(row).Readable() ? DataUtil::TryGetInt(row, "a", 0) : 0;
      // A missing amount reads as 0, so the reward is left out of both lists.
      if (amount < 1) return;
      _others[id].push_back(reward + ":" + std::to_string(amount));
      // Uses the text just added, so both lists spell the reward alike, as in "gold:100".
      _chances[id].push_back({_others[id].back(), DataUtil::TryGetInt(row, "w", 1)});
    });
  }
}

Ref<LuckyChestCfgItem> LuckyChestCfgData::GetCfgItem(int id) const { return Find(_chests, id); }

std::vector<int> LuckyChestCfgData::GetAllRewardPlaneList(int chestId) const {
  const auto planes = _planes.find(PoolOf(chestId));
  return planes == _planes.end() ? std::vector<int>() : planes->second;
}
std::vector<int> LuckyChestCfgData::GetCoreRewardPlaneList(int chestId) const {
  auto planes = GetAllRewardPlaneList(chestId);
  // The last plane sets the limit: 305 / 100 * 100 is 300 in whole numbers, so 201 and 300 go
  // while 301 and 305 stay. This relies on the order of the list. The check for empty protects
  // back().
  if (!planes.empty()) std::erase_if(planes, [hundred = planes.back() / 100 * 100](int id) { return id <= hundred; });
  return planes;
}
std::vector<std::string> LuckyChestCfgData::GetAllRewardOtherList(int chestId) const {
  const auto rewards = _others.find(PoolOf(chestId));
  return rewards == _others.end() ? std::vector<std::string>() : rewards->second;
}
// Returns a reference where the lists above are copies; LoadConfig clears these vectors, so do not
// keep it across a reload.
const std::vector<LuckyChestChance>& LuckyChestCfgData::GetChances(int chestId) const {
  return Find(_chances, PoolOf(chestId));
}
