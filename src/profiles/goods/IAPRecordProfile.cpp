/*
 * Turns the server's purchase record into answers about which offers the player may still take.
 * Load fills separate fields for each kind of offer, and the queries with a time limit look at the
 * clock whenever they are asked, so an answer can change without a new load. Receiving the monthly
 * reward only sends a request; the time of the last receipt changes when a record is loaded.
 */
#include "profiles/goods/IAPRecordProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ProductIdCfgData.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "platform/IAPProductCfgData.h"
#include "server/calls/Client.h"

using Tarn::TimeManager;

static double Now() { return TimeManager::Inst()->ServerTimestamp(); }

// ---------------------------------------------------------------- the server's text

IAPRecordProfile::FirstPurchases IAPRecordProfile::ReadFirst(const Value& section) {
  FirstPurchases purchases;
  for (const auto& [primaryKey, record] : section.Entries()) {
    purchases[primaryKey.Text] = {record.Entries().GetDouble("ft"), record.Entries().GetInt("rcv") != 0};
  }
  return purchases;
}

void IAPRecordProfile::Load(const std::string& jsonContent) {
  const Value all = Json::Parse(jsonContent);
  _diamonds = ReadFirst(all["Diamond"]);
  _tokens = ReadFirst(all["Token"]);
  _monthlyExpireTime = TimeManager::CheckTime(all["Monthly"].Entries().GetDouble("et"));
  _monthlyLastReceiveTime = TimeManager::CheckTime(all["Monthly"].Entries().GetDouble("t"));
  _noviceExpireTime = TimeManager::CheckTime(all["Novice"].Entries().GetDouble("et"));
  // Emptied first, since the loop below only adds and would keep what the new text has dropped.
  _noviceReceived.clear();
  for (const Value& primaryKey : all["Novice"]["rcv"].Items()) _noviceReceived.push_back(primaryKey.Text());
  _lastReceivedDaily = TimeManager::CheckTime(all["Daily"].Entries().GetDouble("lt"));
  _weekend.clear();
  for (const auto& [primaryKey, taken] : all["Weekend"]["p"].Entries()) _weekend[primaryKey.Text] = taken.To(0);
  _holiday.clear();
  for (const auto& [festival, taken] : all["Holiday"].Entries()) {
    // A key that is no number is skipped, as holidays are looked up by number.
    if (const auto id = ParseNumber<int>(festival.Text)) _holiday[*id] = taken.To(0);
  }
}

// ---------------------------------------------------------------- packs that give more the first time

template <class Product>
bool IAPRecordProfile::IsFirst(const FirstPurchases& purchases, const std::string& primaryKey) {
  const FirstPurchase& first = Find(purchases, primaryKey);
  // A reward not yet given leaves the bonus open. Once given, it opens again when the product's
  // reset date has come and the purchase lies before it: with a reset at 1000 and a time of 900,
  // the answer is true at 1500, but false at 800, or with a time of 1200.
  if (!first.Rewarded) return true;
  const std::string productId = CfgDataCollection::Get<ProductIdCfgData>()->FindProductID(primaryKey);
  const auto product = CfgDataCollection::Get<IAPProductCfgData>()->Take<Product>(productId);
  return product && product->resetDate <= Now() && first.Time < product->resetDate;
}
bool IAPRecordProfile::HasDiamondFirstPurchaseReward(const std::string& primaryKey) const {
  return IsFirst<IAP::IAPProduct_Diamond>(_diamonds, primaryKey);
}
bool IAPRecordProfile::TokenIsFirstPurchase(const std::string& id) const {
  return IsFirst<IAP::IAPProduct_Token>(_tokens, id);
}

bool IAPRecordProfile::PreOperaDiamondIsFirstPurchase(const std::string& productId, int isPurchase) {
  // Any value but 0 makes a note, 1 as first and the rest as not, and replaces the note of the
  // previous product. Reading with a different product id therefore gives false.
  if (isPurchase == 0) return _noted.first == productId && _noted.second;
  _noted = {productId, isPurchase == 1};
  return false;
}

// ---------------------------------------------------------------- the monthly card

bool IAPRecordProfile::MonthlyCardPurchased() const { return Now() < _monthlyExpireTime; }
bool IAPRecordProfile::CanReceiveMonthlyCard() const {
  return MonthlyCardPurchased() && !TimeManager::Inst()->IsToday(_monthlyLastReceiveTime);
}
void IAPRecordProfile::ReceiveMonthlyCardReward() {
  if (CanReceiveMonthlyCard()) Client::Request("ReceiveMonthlyReward");
}
int IAPRecordProfile::MonthlyCardRemain() const {
  // The whole days left, cut down, plus one while today's reward is waiting: with 2.5 days left
  // that is 3 before receiving and 2 after.
  return CanReceiveMonthlyCard() + static_cast<int>((_monthlyExpireTime - Now()) / TimeManager::SecondsPerDay);
}

// ---------------------------------------------------------------- offers

bool IAPRecordProfile::HasNovicePack() const {
  const auto& packs = CfgDataCollection::Get<IAPProductCfgData>()->Take(IAP::IAPType::NoviceOffer);
  // The time is checked here too, because HasNovicePackReceived gives false for every pack once
  // the offer is over, which would look like packs still to be had.
  return _noviceExpireTime >= Now() &&
         std::ranges::any_of(packs, [&](const auto& pack) { return !HasNovicePackReceived(pack->primaryKey); });
}
bool IAPRecordProfile::HasNovicePackReceived(const std::string& primaryKey) const {
  return _noviceExpireTime >= Now() && std::ranges::count(_noviceReceived, primaryKey);
}

bool IAPRecordProfile::CanReceiveDailyOffer() const { return !TimeManager::Inst()->IsToday(_lastReceivedDaily); }

bool IAPRecordProfile::HasWeekendOffer() const {
  return TimeManager::Inst()->Player().IsWeekend() && !GetActiveWeekendOfferPack().empty();
}
bool IAPRecordProfile::CanReceiveWeekendOffer(const std::string& primaryKey) const {
  const auto taken = _weekend.find(primaryKey);
  // A pack that the record doesn't list can't be received; it must be there with a count of 0.
  return taken != _weekend.end() && taken->second == 0;
}
std::vector<std::string> IAPRecordProfile::GetActiveWeekendOfferPack() const {
  std::vector<std::string> packs;
  for (const auto& [primaryKey, taken] : _weekend) {
    if (taken == 0) packs.push_back(primaryKey);
  }
  return packs;
}

bool IAPRecordProfile::CanReceiveHolidayOffer(int festivalId) const { return Find(_holiday, festivalId) < 1; }
