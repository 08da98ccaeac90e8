#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/events/GiftCodeExchangeCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Periods.h"
#include "server/calls/RPCCode.h"

static Ref<ResExchangeItem> OfferOf(const ResExchangeCfgData& table, const Value& id) {
  const auto offer = table.GetResExchangeItem(id.To(0));
  if (!offer || offer->fromAmount < 1 || offer->toAmount < 1) throw Refusal{RPCCode::ArgumentDismatchCode};
  return offer;
}

/// Exchanges one kind of money for another. A pack is sold one at a time; of all else the client says how much he
/// wants.
static Dictionary ResExchange_Store(World&, Player& player, const List& arguments) {
  const auto offer = OfferOf(*CfgDataCollection::Get<ResExchangeCfgData_Store>(), arguments.at(0));
  const int most = offer->IsPack() ? 1 : CfgDataCollection::Get<MiscCfgData>()->Get("MaxStoreExchangeAmt", 9999);
  const int amount = ReadCount(arguments.at(1), most);
  Pay(player, {offer->fromRes, offer->IsPack() ? offer->fromAmount : offer->PriceOf(amount)});
  Give(player, offer->toRes, offer->IsPack() ? offer->toAmount : amount);
  return {};
}

static Dictionary ResExchange_LuckyCoin(World&, Player& player, const List& arguments) {
  const auto offer = OfferOf(*CfgDataCollection::Get<ResExchangeCfgData_LuckyCoin>(), arguments.at(0));
  ReadCount(arguments.at(1), 1);
  if (Owns(player, offer->toRes)) throw Refusal{RPCCode::AlreadyProcessed};  // nobody pays for what he has
  Pay(player, {offer->fromRes, offer->fromAmount});
  GiveRewards(player, offer->toRes + ":" + std::to_string(offer->toAmount));
  return {};
}

static Dictionary PurchaseStoreProp(World&, Player& player, const List& arguments) {
  const auto offer = OfferOf(*CfgDataCollection::Get<StorePropCfgData>(), arguments.at(0));
  const auto item = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(offer->toRes);
  if (!item) throw Refusal{RPCCode::ArgumentDismatchCode};
  const int owned = Read(player, "Repo").Entries().GetInt(offer->toRes);
  const int count = ReadCount(arguments.at(1), item->maxAmount - owned);
  Pay(player, {offer->fromRes, offer->fromAmount * count});
  Give(player, offer->toRes, count * offer->toAmount);
  return {};
}

/// The reward is that of the present period, whatever the code.
static Dictionary ExchangeGiftCode(World& world, Player& player, const List& arguments) {
  static constexpr std::string_view kCodes[] = {"TEST", "TAKEOFF", "SKYHIGH", "ACEPILOT"};
  const std::string code = arguments.at(0).Text();
  const DateTime now = ClockOf(world, player).Local();
  const auto period = CfgDataCollection::Get<GiftCodeExchangeCfgData>()->GetActivePeriod(now);
  if (!period || !std::ranges::count(kCodes, code)) return {{"EP_GCReward", Dictionary{{"errorcode", "-32060"}}}};
  EditPart(player, "OAProfile", "GiftCode", [&](Dictionary& used) {
    if (used.Has(code)) throw Refusal{RPCCode::AlreadyProcessed};
    used.Set(code, 1);
  });
  GiveRewards(player, period->reward);
  return {};
}

static const Calls shopCalls{
    {"ResExchange_Store", ResExchange_Store},
    {"ResExchange_LuckyCoin", ResExchange_LuckyCoin},
    {"PurchaseStoreProp", PurchaseStoreProp},
    {"ExchangeGiftCode", ExchangeGiftCode},
};
