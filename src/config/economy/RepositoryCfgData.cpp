/*
 * Keeps the repository's items in a map by id, filled from the "repository" rows, and works out
 * the room left by setting an item's limit against the amount in the player's profile.
 */
#include "config/economy/RepositoryCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"
#include "profiles/goods/RepositoryProfile.h"
#include "server/player/ProfileMgr.h"

void RepositoryCfgData::LoadConfig() {
  _items.clear();
  const CfgRows rows("repository");
  if (!rows) return;
  rows.Each<std::string>([&](const std::string& id, const Value& row) {
    // The item is in the map before its fields are read, so a row without readable fields still
    // counts as valid and keeps its defaults.
    const auto& item = _items[id] = New<RepositoryCfgRes>();
    item->id = id;
    const CfgFields fields(row);
    if (!fields.Readable()) return;
    fields.Read("usg", item->usage)
        .Read("max", item->maxAmount)
        .Read("sel", item->sellPrice)
        .Read("ord", item->order)
        .Read("eId", item->effectId)
        .Read("eVa", item->effectValue)
        .Read("eDu", item->effectDuration);
    const auto expiry = row["ep"].To<DateTime>();
    item->hasExpiry = expiry.has_value();
    // Without a date this is just a default value, so check `hasExpiry` first.
    item->expiryDate = expiry.value_or(DateTime());
  });
}

Ref<RepositoryCfgRes> RepositoryCfgData::GetRepoCfgRes(const std::string& id) const { return Find(_items, id); }
bool RepositoryCfgData::IsValidRes(const std::string& id) const { return _items.contains(id); }
int RepositoryCfgData::GetRepoMax(const std::string& id) const {
  const auto item = GetRepoCfgRes(id);
  // With a limit of 99 and 30 in the profile this gives 69.
  return item ? item->maxAmount - ProfileMgr::Get<RepositoryProfile>()->GetAmount(id) : 0;
}
