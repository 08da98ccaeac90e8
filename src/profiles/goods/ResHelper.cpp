/*
 * Keeps what the player has in step with what is being bought. A price is taken with
 * `SubResAmount`, which changes the balances at once and notes each part in `Taken`.
 * `RequestPurchase`, called in the same frame, moves those notes into its callback, so that a
 * failed call can return exactly what was taken. `HoldPrice` and `GoOnWith` carry the notes over
 * to a later frame, and `GiveBack` returns them without a call.
 */
#include "profiles/goods/ResHelper.h"

#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/type/Type.h"
#include "profiles/goods/RepositoryProfile.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

static constexpr const char* kDiamond = "diamond";

// ---------------------------------------------------------------- what there is

int ResHelper::GetResAmount(const std::string& resId) {
  // Diamonds are asked for separately; other money has a balance in the user profile, and an id
  // without one is looked up in the repository.
  const auto user = UserProfile::Inst();
  if (resId == kDiamond) return user->Diamond();
  const int* balance = user->Balance(resId).Amount;
  return balance ? *balance : ProfileMgr::Get<RepositoryProfile>()->GetAmount(resId);
}

bool ResHelper::IsResEnough(const std::string& resId, int amount, bool tryUseDiamondIfNeed) {
  if (amount < 0) return false;
  const int missing = GetMissingAmount(resId, amount);
  if (missing <= 0) return true;
  if (!tryUseDiamondIfNeed || resId == kDiamond) return false;
  // `need` is -1 for what can't be bought. It has to be tested by itself, or any balance from 0 up
  // would seem enough.
  const int need = CalcBuyResNeedDiamond(resId, missing);
  return need >= 0 && GetResAmount(kDiamond) >= need;
}
bool ResHelper::IsResEnough(const ResCost& resCost, bool tryUseDiamondIfNeed) {
  return IsResEnough(resCost.CostType, resCost.CostValue, tryUseDiamondIfNeed);
}
int ResHelper::GetMissingAmount(const std::string& resId, int amount) { return amount - GetResAmount(resId); }

// ---------------------------------------------------------------- what it costs

int ResHelper::CalcBuyResNeedDiamond(const std::string& resId, int amount) {
  if (amount < 1) return 0;
  struct Rate {
    std::string_view Money;
    int Amount, Diamonds;  // so many for so many
  };
  static constexpr Rate kRates[] = {
      {kDiamond, 1, 1},     {"gold", 120, 1},       {"powerFragment", 10, 1},
      {"powerShard", 1, 1}, {"powerCrystal", 1, 5}, {"keyC", 1, 10},
  };
  const auto* rate = std::ranges::find(kRates, resId, &Rate::Money);
  // Rounds up to whole lots: 120 gold cost 119 / 120 * 1 + 1 = 1 diamond, 121 gold cost 2, and 3
  // of "powerCrystal" cost 2 * 5 + 5 = 15.
  if (rate != std::end(kRates)) return (amount - 1) / rate->Amount * rate->Diamonds + rate->Diamonds;

  const auto item = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(resId);
  return item ? std::max(item->sellPrice, -1) : -1;
}
int ResHelper::CalDiamondForMissingSpec(CostType _cType, int _missionVal) {
  return CalcBuyResNeedDiamond(GetResId(_cType), _missionVal);
}
std::string ResHelper::GetResId(CostType costType) {
  // Relies on the order of the enumerators, and on their names being the ids.
  return costType >= CostType::gold && costType <= CostType::darkCrystal ? EnumName(costType) : "";
}

// ---------------------------------------------------------------- changes

/// What has been taken in this frame, part by part.
static std::vector<ResCost>& Taken() {
  static std::vector<ResCost> parts;
  static int frame = 0;
  // Notes live for one frame. A price that nothing has asked for by then is forgotten here, so
  // that a later purchase that fails does not return it as well.
  if (frame != Clock::FrameCount()) parts.clear();
  frame = Clock::FrameCount();
  return parts;
}

static void Change(const std::string& resId, int amount) {
  if (int* balance = UserProfile::Inst()->Balance(resId).Amount) {
    *balance += amount;
  } else {
    ProfileMgr::Get<RepositoryProfile>()->AddAmount(resId, amount);
  }
}

void ResHelper::SubResAmount(const std::string& resId, int amount) {
  if (amount < 0) return;
  // Diamonds can't stand in for themselves, so their whole amount is taken as it is.
  const int missing = resId == kDiamond ? 0 : std::max(GetMissingAmount(resId, amount), 0);
  // Both parts are worked out before either is taken. With 100 gold and a price of 300, 200 are
  // missing: 100 gold go, and 199 / 120 + 1 = 2 diamonds. The -1 of `CalcBuyResNeedDiamond` must
  // become 0, or a diamond would be added.
  for (const ResCost& part :
       {ResCost(resId, amount - missing), ResCost(kDiamond, std::max(CalcBuyResNeedDiamond(resId, missing), 0))}) {
    Change(part.CostType, -part.CostValue);
    Taken().push_back(part);
  }
  Messenger::Broadcast("MoneyUpdate");
}
void ResHelper::AddResAmount(const std::string& resId, int amount) {
  Change(resId, amount);
  Messenger::Broadcast("MoneyUpdate");
}

// ---------------------------------------------------------------- purchases

/// Leaves out what the reply has put right already.
static void GiveBackTo(const std::vector<ResCost>& parts, const Dictionary& reply) {
  constexpr std::string_view kItems = "Repo";
  if (reply.Has(kItems)) ProfileMgr::Get<RepositoryProfile>()->Restore();  // a text with nothing new has not been read
  for (const ResCost& part : parts) {
    const auto balance = UserProfile::Inst()->Balance(part.CostType);
    // A balance that came with the reply is the server's own figure; adding the price to that
    // would count it twice.
    if (!part.IsFree() && !reply.Has(balance.Amount ? balance.Key : kItems)) Change(part.CostType, part.CostValue);
  }
  Messenger::Broadcast("MoneyUpdate");
}

Future<JsonRPCResult> ResHelper::RequestPurchase(const std::string& method, const List& values,
                                                 const Ref<JsonProfile>& changed) {
  // The notes are moved out while the callback is made, before the request goes out, so a second
  // purchase in this frame begins with an empty list.
  const auto finish = [=, parts = std::exchange(Taken(), {})](const JsonRPCResult& result) {
    if (!result.Success() && result.Code() != RPCCode::PlayerLeft) {
      if (changed) changed->Restore();
      GiveBackTo(parts, result);
    }
    return result;
  };
  return Client::Request(method, values).Then(finish);
}
// With an empty reply nothing counts as put right, so every part that is not free goes back.
void ResHelper::GiveBack() { GiveBackTo(std::exchange(Taken(), {}), {}); }
std::vector<ResCost> ResHelper::HoldPrice() { return std::exchange(Taken(), {}); }
// Stamps the notes with the present frame, so `RequestPurchase` or `GiveBack` must follow before
// it ends.
void ResHelper::GoOnWith(const std::vector<ResCost>& price) { Taken() = price; }
