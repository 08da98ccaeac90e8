#include "local/Goods.h"

#include "activities/data/economy/ExpCfgData.h"
#include "config/CfgDataCollection.h"
#include "local/GameServer.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/RPCCode.h"

int LevelOf(const Player& player) { return CfgDataCollection::GetExpCfgData()->GetLevel(player.Keys.GetInt("Exp")); }

void Pay(Player& player, const ResCost& price) {
  if (price.CostValue < 0) throw Refusal{RPCCode::ResourceNotEnough};
  if (price.CostValue > 0) Give(player, price.CostType, -price.CostValue);
}

void Give(Player& player, const std::string& resId, int amount) {
  const auto add = [&](Dictionary& amounts, const std::string& key, int reserved, int refusal) {
    const int left = amounts.GetInt(key) + amount;
    if (left < reserved) throw Refusal{refusal};
    amounts.Set(key, left);
  };
  std::string balance = resId;  // "gold" is under "Gold"
  if (!balance.empty()) balance[0] = static_cast<char>(std::toupper(balance[0]));
  if (resId == "diamond")
    return add(player.Keys, balance, player.Keys.GetInt("CreditDiamond"), RPCCode::DiamondNotEnough);
  if (resId == "gold") return add(player.Keys, balance, 0, RPCCode::GoldNotEnough);
  if (balance != resId && player.Keys.Has(balance)) return add(player.Keys, balance, 0, RPCCode::ResourceNotEnough);
  Edit<Dictionary>(player, "Repo", [&](Dictionary& items) { add(items, resId, 0, RPCCode::ResourceNotEnough); });
}

bool GivePlane(Player& player, int planeId) {
  bool isNew = false;
  Edit<List>(player, "OwnerPlanes", [&](List& planes) {
    const auto isIt = [&](const Value& owned) { return owned.To<int>() == planeId; };
    isNew = std::ranges::none_of(planes, isIt);
    if (isNew) planes.push_back(planeId);
  });
  return isNew;
}

void GiveRewards(Player& player, const std::string& rewards) {
  for (const auto& reward : ChestRewardResponseItem::Parse(rewards)) {
    const auto planeId = ChestRewardResponseItem::PlaneOf(reward.resId);
    if (!planeId) {
      Give(player, reward.resId, reward.amount);
    } else if (!GivePlane(player, *planeId)) {
      GiveRewards(player, kForOwnedPlane);
    }
  }
}
