#include "local/Till.h"

#include <httplib.h>

#include "config/CfgDataCollection.h"
#include "engine/asset/Json.h"
#include "engine/text/DateTime.h"
#include "engine/type/Log.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Periods.h"
#include "local/Talk.h"
#include "local/Teams.h"
#include "platform/IAPFestivalGiftCfgData.h"
#include "platform/IAPProductCfgData.h"
#include "server/calls/RPCCode.h"

using IAP::IAPProduct, IAP::IAPProduct_FirstReward, IAP::IAPType;

// ---------------------------------------------------------------- what was bought before

[[noreturn]] static void RefuseOffer() { throw Refusal{RPCCode::AlreadyProcessed}; }

/// A payment takes its time, and what was on offer when it began is still sold.
static Tarn::PlayerClock WhenOrdered(const World& world, const Player& player) {
  constexpr int kLongest = 15 * 60;
  auto clock = ClockOf(world, player);
  clock.Now -= kLongest;
  return clock;
}

/// Some packs give more the first time: gives that bonus, and notes it in the record.
static int FirstBonus(const IAPProduct_FirstReward& pack, Dictionary& record, double now) {
  Dictionary before = record[pack.primaryKey].Entries();
  const bool isNewAgain = pack.resetDate <= now && before.GetDouble("ft") < pack.resetDate;
  if (before.GetInt("rcv") && !isNewAgain) return 0;
  record.Set(pack.primaryKey, Dictionary{{"ft", now}, {"rcv", 1}});
  return pack.firstRwdAmt;
}

static void BookNovice(const IAPProduct& pack, Dictionary& record, double ordered) {
  List received = record["rcv"].IsNone() ? List() : record["rcv"].Items();
  const auto isIt = [&](const Value& key) { return key.Text() == pack.primaryKey; };
  if (ordered > record.GetDouble("et") || std::ranges::any_of(received, isIt)) RefuseOffer();
  received.push_back(pack.primaryKey);
  record.Set("rcv", received);
}

static void BookWeekend(const IAPProduct& pack, Dictionary& record, bool isWeekend) {
  Dictionary packs = record["p"].Entries();
  if (!isWeekend || packs.GetInt(pack.primaryKey, 1) != 0) RefuseOffer();
  packs.Set(pack.primaryKey, 1);
  record.Set("p", packs);
}

/// Each festival sells its pack once.
static void BookHoliday(const IAPProduct& pack, Dictionary& record, DateTime now, DateTime ordered) {
  const auto& festivals = CfgDataCollection::Get<Tarn::IAPFestivalGiftCfgData>();
  const auto sells = [&](const auto& festival) { return festival && festival->IAPPrimaryKey == pack.primaryKey; };
  const auto present = festivals->GetFestivalGift(now);
  const auto festival = sells(present) ? present : festivals->GetFestivalGift(ordered);
  if (!sells(festival)) RefuseOffer();
  const std::string id = std::to_string(festival->id);
  if (record.GetInt(id) > 0) RefuseOffer();
  record.Set(id, 1);
}

/// Red packets for all members of the player's team.
static void GiveToTeam(World& world, const Player& player, const IAP::IAPProduct_TeamOffer& pack) {
  if (player.Keys.GetInt("TeamId") == 0) throw Refusal{RPCCode::NotInTeam};
  Teams::Give(world, player, pack.redPackAmt, pack.redPackVal);
}

/// Notes the purchase, or refuses it. Gives the bonus of a first one.
static int Note(World& world, Player& player, const Ref<IAPProduct>& pack) {
  const auto clock = ClockOf(world, player), ordered = WhenOrdered(world, player);
  const double now = clock.Now;
  int bonus = 0;
  const auto edit = [&](const char* part, auto change) { EditPart(player, "IAPRecord", part, change); };
  switch (pack->IAPType) {
    case IAPType::Diamond:
    case IAPType::Token:
      edit(pack->IAPType == IAPType::Diamond ? "Diamond" : "Token",
           [&](Dictionary& record) { bonus = FirstBonus(*pack.As<IAPProduct_FirstReward>(), record, now); });
      break;
    case IAPType::MonthlyCard:
      edit("Monthly", [&](Dictionary& record) {
        // The card's first day is today. It ends at midnight, or the hour would decide how many days are left.
        const double today = clock.Local().Date().ToUnix() - clock.Zone;
        const int days = pack.As<IAP::IAPProduct_MonthlyCard>()->dayAmt;
        record.Set("et", std::max(record.GetDouble("et"), today) + days * kDay);
      });
      break;
    case IAPType::NoviceOffer:
      edit("Novice", [&](Dictionary& record) { BookNovice(*pack, record, ordered.Now); });
      break;
    case IAPType::DailyOffer:
      edit("Daily", [&](Dictionary& record) {
        if (clock.IsToday(record.GetDouble("lt"))) RefuseOffer();
        record.Set("lt", now);
      });
      break;
    case IAPType::WeekendOffer:
      RenewOffers(world, player);
      edit("Weekend",
           [&](Dictionary& record) { BookWeekend(*pack, record, clock.IsWeekend() || ordered.IsWeekend()); });
      break;
    case IAPType::HolidayOffer:
      edit("Holiday", [&](Dictionary& record) { BookHoliday(*pack, record, clock.Local(), ordered.Local()); });
      break;
    case IAPType::TeamOffer:
      GiveToTeam(world, player, *pack.As<IAP::IAPProduct_TeamOffer>());
      break;
    case IAPType::None:
      break;
  }
  return bonus;
}

void RenewOffers(const World& world, Player& player) {
  const auto clock = WhenOrdered(world, player);
  if (IsThisWeek(clock, Read(player, "IAPRecord")["Weekend"]["w"].Text())) return;
  const auto& packs = CfgDataCollection::Get<IAPProductCfgData>()->Take(IAPType::WeekendOffer);
  const int number = static_cast<int>(clock.Monday().ToUnix()) / (7 * kDay);
  EditPart(player, "IAPRecord", "Weekend", [&](Dictionary& record) {
    Dictionary offered;
    for (int i = 0; i < std::min<int>(2, std::ssize(packs)); i++) {
      offered.Set(packs[(number * 2 + i) % packs.size()]->primaryKey, 0);
    }
    record.Set("w", NameOfWeek(clock.Monday()));
    record.Set("p", offered);
  });
}

// ---------------------------------------------------------------- the sale

void SellPack(World& world, Player& player, const std::string& productId) {
  const auto pack = CfgDataCollection::Get<IAPProductCfgData>()->Take(productId);
  if (!pack) throw Refusal{RPCCode::ReceiptVerifyFailed};
  int bonus = Note(world, player, pack);
  for (const IAP::IAPRes& res : pack->ResList) {
    GiveRewards(player, (res.Id == "token" ? "coinF" : res.Id) + ":" + std::to_string(res.Amount + bonus));
    bonus = 0;  // on the first one only
  }
  player.Keys.Set("BuyIAP", 1);
  for (const auto& [currency, price] : {std::pair(Currency::CNY, pack->price_CNY), {Currency::USD, pack->price_USD}}) {
    CountDeed(player, DeedType::Recharge, static_cast<int>(currency), price);
  }
}

std::string Till::Book(const std::string& text) {
  const std::lock_guard guard(_world.Lock);
  Dictionary receipt;
  try {
    const Value order = Json::Parse(text);
    const std::string id = order["orderId"].Text(), productId = order["productId"].Text();
    Player* const player = _world.FindNumber(order["roleId"].To(0));
    if (!player || id.empty() || order["productCount"].To(0) != 1) throw Refusal{RPCCode::ReceiptVerifyFailed};
    _world.Run(*player, [&] {
      EditPart(_world.Common(), ".orders", id, [&](Dictionary& booked) {
        if (booked.Size() > 0) throw Refusal{RPCCode::AlreadyProcessed};
        booked = {{"player", player->Number}, {"product", productId}};
      });
      SellPack(_world, *player, productId);
      Command(_world, player->Number, "PurchaseIAPSuccess",
              Json::Write(Dictionary{{"ReceiptId", id}, {"ProductId", productId}}));
    });
    receipt = {{"code", 0}, {"ReceiptId", id}, {"ProductId", productId}};
  } catch (const Refusal& refusal) {
    receipt = {{"code", refusal.Code}};
  } catch (const std::exception& error) {
    Log::Error(std::string("An order makes no sense: ") + error.what());
    receipt = {{"code", RPCCode::ArgumentDismatchCode}};
  }
  Log::Info("An order ends with " + receipt["code"].Text());
  return Json::Write(receipt);
}

void Till::Serve(httplib::Server& server) {
  server.Post("/pay/notify", [this](const httplib::Request& request, httplib::Response& response) {
    response.set_content(Book(request.body), "application/json");
  });
}
