/*
 * Keeps the books of what a player owns. Money lies as numbers right under his keys, while items,
 * planes, coats and frames lie in JSON texts, which Read parses and Edit writes back whole. Pay
 * takes a price through Spend, which calls Give with a negative amount, so one place checks that
 * enough is there. GiveRewards sorts the entries of a reward by their prefixes, and turns what he
 * can own only once into coins if he has it. What can't be paid is thrown as a Refusal, and
 * nothing here undoes the steps before it.
 */
#include "local/Goods.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "engine/type/Type.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/RPCCode.h"

// The content is parsed anew at each call, so changing it doesn't reach the player; that takes
// Edit.
Value Read(const Player& player, const std::string& key) { return Json::Parse(player.Keys[key].Text()); }

int LevelOf(const Player& player) { return CfgDataCollection::Get<ExpCfgData>()->GetLevel(player.Keys.GetInt("Exp")); }

/// Under which key the player has this money; empty for items.
static std::string BalanceOf(const Player& player, const std::string& resId) {
  std::string key = resId;  // "gold" is under "Gold"
  if (!key.empty()) key[0] = static_cast<char>(std::toupper(key[0]));
  // "coinL" gives "CoinL" if the player has that key. An id that starts with a capital or a digit
  // comes out unchanged and counts as an item, so "Repo" can't pass for money.
  return key != resId && player.Keys.Has(key) ? key : "";
}

static void Spend(Player& player, const std::string& resId, int amount) {
  // Give throws when there is too little, so the deed below counts only for what has really been
  // spent.
  Give(player, resId, -amount);
  // Items are no CostType, and count for no deed of spending.
  const auto money = ParseEnum<CostType>(resId);
  if (money) CountDeed(player, DeedType::Spend, static_cast<int>(*money), amount);
}

void Pay(Player& player, const ResCost& price) {
  // A negative price would turn into a gift, since Spend reverses the sign.
  if (price.CostValue < 0) throw Refusal{RPCCode::ResourceNotEnough};
  const std::string balance = BalanceOf(player, price.CostType);
  // With 300 gold and a price of 1000, 700 are missing: diamonds pay for those, and the 300 go as
  // gold. Items have no balance, so for them nothing is missing here, and Give refuses if they are
  // too few.
  int missing = balance.empty() ? 0 : std::max(price.CostValue - player.Keys.GetInt(balance), 0);
  const int diamonds = ResHelper::CalcBuyResNeedDiamond(price.CostType, missing);
  // Diamonds can't stand in for themselves, and some money can't be bought. The full price is then
  // asked for below, where Give refuses it if the player has too little.
  if (price.CostType == "diamond" || diamonds < 1) missing = 0;
  if (missing > 0) Spend(player, "diamond", diamonds);
  // Skipped when diamonds have paid for everything, or the price is 0.
  if (price.CostValue > missing) Spend(player, price.CostType, price.CostValue - missing);
}

void Give(Player& player, const std::string& resId, int amount) {
  // Sees the amount by reference, so it adds what is left of it after the surplus has been taken
  // off below.
  const auto add = [&](Dictionary& amounts, const std::string& key, int reserved, int refusal) {
    const int left = amounts.GetInt(key) + amount;
    if (left < reserved) throw Refusal{refusal};
    amounts.Set(key, left);
  };
  const std::string balance = BalanceOf(player, resId);
  if (resId == "diamond") {
    // Diamonds can't be taken below the number in CreditDiamond: with 50 of them and 20 there, 30
    // can be spent.
    return add(player.Keys, balance, player.Keys.GetInt("CreditDiamond"), RPCCode::DiamondNotEnough);
  }
  if (resId == "gold") return add(player.Keys, balance, 0, RPCCode::GoldNotEnough);
  if (!balance.empty()) return add(player.Keys, balance, 0, RPCCode::ResourceNotEnough);
  const auto item = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(resId);
  int gold = 0;
  Edit<Dictionary>(player, "Repo", [&](Dictionary& items) {
    // With room for 99, 95 in the depot and 10 more coming, the surplus is 6: 4 are stored and 6
    // sold. An item without a table entry or a maximum has no limit.
    const int surplus = item && item->maxAmount > 0 ? items.GetInt(resId) + amount - item->maxAmount : 0;
    if (amount > 0 && surplus > 0) {
      // The depot may be over its limit already. No more than the new ones are sold then, and the
      // old ones stay.
      gold = std::min(surplus, amount) * item->sellPrice;
      amount -= std::min(surplus, amount);
    }
    // A refusal here leaves Edit before it writes, so the depot keeps its old content.
    add(items, resId, 0, RPCCode::ResourceNotEnough);
  });
  if (gold == 0) return;
  // Only now, as the depot has been written. Gold takes the branch above, so this goes no deeper.
  Give(player, "gold", gold);
  player.ForSurplus += gold;
}

bool OwnsPlane(const Player& player, int planeId) {
  const auto planes = Read(player, "OwnerPlanes");
  return std::ranges::any_of(planes.Items(), [&](const Value& owned) { return owned.To<int>() == planeId; });
}
bool GivePlane(Player& player, int planeId) {
  if (OwnsPlane(player, planeId)) return false;
  Edit<List>(player, "OwnerPlanes", [&](List& planes) { planes.push_back(planeId); });
  // Without this check EditPart would create the key for a player who has no such offers.
  if (!player.Keys.Has("PushPlane")) return true;
  EditPart(player, "PushPlane", "planes", [offer = std::to_string(planeId)](Dictionary& planes) {
    if (planes.Has(offer)) planes.Set(offer, 1);  // the shop no longer offers what he has
  });
  return true;
}

bool HasUnlocked(const Player& player, const PlaneEtcInfo& plane) {
  switch (plane.UnlockType) {
    case PlaneUnlockType::level:
      return LevelOf(player) >= plane.UnlockArg;
    case PlaneUnlockType::starNum:
      return TotalStars(player) >= plane.UnlockArg;
    case PlaneUnlockType::medal:
      return player.Keys.GetInt("VSPoint") >= plane.UnlockArg;
    default:
      // Any other way to unlock a plane counts as not reached.
      return plane.UnlockType == PlaneUnlockType::free;
  }
}

bool OwnsCoat(const Player& player, int coatId) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  const Value planes = Read(player, "Coat");
  // Under each plane's id lies a list of its coats. They are compared as texts, so an id matches
  // whether it is stored as a number or as a text.
  return coat && std::ranges::count(planes[std::to_string(coat->plane)].Items(), std::to_string(coatId), &Value::Text);
}
int CoatFor(const Player& player, int planeId, int wished) {
  const auto& coats = CfgDataCollection::Get<CoatCfgData>();
  // Owning the coat isn't enough: one that belongs to another plane also falls back to the
  // default.
  const bool hasIt = coats->IsSuitCoat(planeId, wished) && OwnsCoat(player, wished);
  return hasIt ? wished : coats->GetDefaultCoat(planeId);
}
bool GiveCoat(Player& player, int coatId) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  // GiveRewards pays coins for either case, as it can't tell an unknown coat from one he has.
  if (!coat || OwnsCoat(player, coatId)) return false;
  Edit<Dictionary>(player, "Coat", [&](Dictionary& planes) {
    const std::string plane = std::to_string(coat->plane);
    // A copy, so it has to be set again below. The first coat of a plane starts a new list.
    List coats = planes[plane].Items();
    coats.push_back(coatId);
    planes.Set(plane, coats);
  });
  return true;
}

static List FramesOf(const Player& player) { return Read(player, "OwnAvatar")["avatarBox"].Items(); }
static bool OwnsFrame(const Player& player, const std::string& id) {
  return std::ranges::count(FramesOf(player), id, &Value::Text) > 0;
}
/// False when the player has the frame already.
static bool GiveFrame(Player& player, const std::string& id) {
  if (OwnsFrame(player, id)) return false;
  List frames = FramesOf(player);
  frames.push_back(id);
  Edit<Dictionary>(player, "OwnAvatar", [&](Dictionary& all) { all.Set("avatarBox", frames); });
  return true;
}

bool Owns(const Player& player, const std::string& resId) {
  if (const auto planeId = ChestRewardResponseItem::PlaneOf(resId)) return OwnsPlane(player, *planeId);
  if (const auto coatId = ChestRewardResponseItem::CoatOf(resId)) return OwnsCoat(player, *coatId);
  const auto frameId = ChestRewardResponseItem::FrameOf(resId);
  // Money, items and weapons come down to here, and have no frame id either.
  return frameId && OwnsFrame(player, std::to_string(*frameId));
}

std::string ForOwned(const std::string& resId) {
  return "coinL:" + std::to_string(ChestRewardResponseItem::CoinsInPlaceOf(resId));
}

void GiveRewards(Player& player, const std::string& rewards) {
  // Entries take effect one by one, so a plane that stands twice in a reward is given first and
  // becomes coins the second time.
  for (const auto& [resId, amount, extra, message] : ChestRewardResponseItem::Parse(rewards)) {
    // "TZ_12" leaves "12". Without an underscore, npos + 1 wraps around to 0, and the whole id
    // stays.
    const std::string item = resId.substr(std::min<size_t>(resId.find('_') + 1, resId.size()));
    if (const auto planeId = ChestRewardResponseItem::PlaneOf(resId)) {
      // The amount plays no part for planes, coats and frames. The coins come back through this
      // method as "coinL", which ends in Give.
      if (!GivePlane(player, *planeId)) GiveRewards(player, ForOwned(resId));
    } else if (resId.starts_with("TZ_")) {
      if (!GiveCoat(player, Value(item).To(0))) GiveRewards(player, ForOwned(resId));
    } else if (resId.starts_with("XK_")) {
      if (!GiveFrame(player, item)) GiveRewards(player, ForOwned(resId));
    } else if (resId.starts_with("DD_")) {
      // Weapons are counted under their bare id, apart from the depot, so its limits and the sale
      // of a surplus don't apply.
      Edit<Dictionary>(player, "MissileGr",
                       [&](Dictionary& weapons) { weapons.Set(item, weapons.GetInt(item) + amount); });
    } else {
      Give(player, resId, amount);
    }
  }
}
