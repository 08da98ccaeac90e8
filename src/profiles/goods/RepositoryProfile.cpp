/*
 * Keeps the player's items joined with their table rows, sorted by the table's order, and asks the
 * server to use or sell them. Load rebuilds the list and AddAmount changes it on the spot, while
 * the use and sell requests leave it as it is.
 */
#include "profiles/goods/RepositoryProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "server/calls/Client.h"

void RepositoryProfile::Load(const std::string& jsonContent) {
  _allRes.clear();
  const Value items = Json::Parse(jsonContent);
  if (!items.IsDictionary()) return;
  for (const auto& [key, value] : items.Entries()) {
    const int amount = ParseNumber<int>(value.Text()).value_or(0);
    const auto row = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(key.Text);
    // An amount that is below 1 or no number, or an id without a row in the table, leaves the item
    // out.
    if (amount < 1 || !row) continue;
    _allRes.push_back({key.Text, amount, row->order, row->usage, row->sellPrice, row->effectId, row->effectValue,
                       row->effectDuration, row->expiryDate, row->hasExpiry});
  }
  Sort();
}
// Stable, so that items of equal order keep the order in which they were added.
void RepositoryProfile::Sort() { std::ranges::stable_sort(_allRes, {}, &RepositoryRes::order); }

int RepositoryProfile::GetAmount(const std::string& resId) const {
  const auto item = std::ranges::find(_allRes, resId, &RepositoryRes::id);
  return item == _allRes.end() ? 0 : item->amount;
}

void RepositoryProfile::AddAmount(const std::string& resId, int amount) {
  const auto item = std::ranges::find(_allRes, resId, &RepositoryRes::id);
  if (item != _allRes.end()) {
    // Taking 5 from 3 leaves 0; the entry stays in the list with that amount.
    item->amount = std::max(item->amount + amount, 0);
    return;
  }
  const auto row = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(resId);
  if (amount < 1 || !row) return;
  _allRes.push_back({.id = resId, .amount = amount, .order = row->order});
  Sort();
}

void RepositoryProfile::UseRepositoryRes(const std::string& resId, int amount) {
  Client::Request("UseRepositoryRes", {resId, amount});
}
void RepositoryProfile::SellRepositoryRes(const std::string& resId, int amount) {
  Client::Request("SellRepositoryRes", {resId, amount});
}

void RepositoryProfile::TryAutoSellOutdateExpiredDB() {
  const DateTime now = Tarn::TimeManager::Inst()->ClientTrustyNowTime();
  Dictionary batch;
  for (const RepositoryRes& item : _allRes) {
    // Expired items are kept for 30 more days: one that expired on 1 March waits until 31 March,
    // at the same time of day, has passed.
    const bool outOfDate = item.hasExpiry && now > item.expiryDate.AddDays(30);
    if (item.id.starts_with("DB_") && outOfDate && item.amount > 0) batch.Add(item.id, item.amount);
  }
  // Nothing is sent when no item qualifies.
  if (batch.Size() > 0) Client::Tell("SellRepositoryResBatch", {Json::Write(batch)});
}
