#include "ui/marks/SeenProfile.h"

#include "engine/asset/Json.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

static std::set<std::string> TextsOf(const Value& ids) {
  std::set<std::string> texts;
  for (const Value& id : ids.Items()) texts.insert(id.Text());
  return texts;
}

const SeenProfile::Stock& SeenProfile::Find(const std::string& storeKey) {
  const auto [stock, isNew] = _stocks.try_emplace(storeKey);
  if (isNew) {
    const Value ids = Json::Parse(ProfileMgr::Prefs().GetString(storeKey));
    stock->second = {ids, TextsOf(ids)};
  }
  return stock->second;
}

const Value& SeenProfile::Get(const std::string& storeKey) { return Find(storeKey).Ids; }

bool SeenProfile::HasNew(const std::string& storeKey, const List& ids) {
  const auto& seen = Find(storeKey).Texts;
  return std::ranges::any_of(ids, [&](const Value& id) { return !seen.contains(id.Text()); });
}

void SeenProfile::Set(const std::string& storeKey, const Value& ids) {
  _stocks[storeKey] = {ids, TextsOf(ids)};
  ProfileMgr::Prefs().SetString(storeKey, Json::Write(ids));
}
