#include "ui/marks/MarkManager.h"

#include "core/Guarded.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/marks/Mark.h"

namespace UIMark {

void MarkManager::Construct() {
  LoadRecords();
  InitDiamondMark();
}
void MarkManager::Release() {
  updateList.clear();
  notUpdateList.clear();
}

// ---------------------------------------------------------------- the dots

void MarkManager::Regsiter(const Ref<Mark>& mark, bool inUpdate) {
  Marks& marks = inUpdate ? updateList : notUpdateList;
  if (std::ranges::count(marks, Weak<Mark>(mark)) == 0) marks.emplace_back(mark);
}
void MarkManager::UnRegister(const Ref<Mark>& mark, bool inUpdate) {
  std::erase(inUpdate ? updateList : notUpdateList, Weak<Mark>(mark));
}

void MarkManager::Update() {
  if (Clock::Game() <= lastUpdateTime + interval) return;
  lastUpdateTime = Clock::Game();
  const Marks marks = updateList;  // a refresh may open a page with more of them
  for (const auto& mark : marks) {
    // One that fails must not keep the others from being refreshed.
    if (mark && mark->Owner().Active()) Guarded("A red dot", [&] { mark->Refresh(); });
  }
}

Ref<Mark> MarkManager::FindMark(const std::string& mainKey, const std::string& subKey) const {
  for (const auto& mark : notUpdateList) {
    if (mark && mark->mainKey == mainKey && mark->subKey == subKey) return mark.Get();
  }
  return nullptr;
}
void MarkManager::RefreshMark(const std::string& mainKey, const std::string& subKey) {
  if (const auto mark = FindMark(mainKey, subKey)) mark->Refresh();
}
void MarkManager::RefreshMark(const std::string& mainKey, const std::string& subKey, bool active) {
  if (const auto mark = FindMark(mainKey, subKey)) mark->Refresh(active);
}

// ---------------------------------------------------------------- what the player has seen

void MarkManager::LoadRecords() {
  if (_player == UserProfile::Inst()->id) return;
  _player = UserProfile::Inst()->id;
  LoadDic(_clicked);
  LoadDic(_vipClicked);
}

void MarkManager::LoadDic(Record& record) {
  record.Seen.Clear();
  const std::string text = ProfileMgr::Prefs().GetString(record.StoreKey);
  if (text.empty()) return;
  const Value stored = Json::Parse(text);
  if (stored.Kind() != ValueKind::Dictionary) {
    return Log::Error("The stored record \"" + std::string(record.StoreKey) + "\" is damaged, and begins anew.");
  }
  for (const auto& [mainKey, ids] : stored.Entries()) {
    List texts;
    for (const Value& id : ids.Items()) texts.push_back(id.Text());
    record.Seen.Set(mainKey, texts);
  }
}

void MarkManager::SetMarkData(const std::string& mainKey, const std::string& id, Record& record) {
  if (CheckIfHasData(mainKey, id, record)) return;
  List ids = record.Seen[mainKey].Items();
  ids.push_back(id);
  record.Seen.Set(mainKey, ids);
  ProfileMgr::Prefs().SetString(record.StoreKey, Json::Write(record.Seen));
}
bool MarkManager::CheckIfHasData(const std::string& mainKey, const std::string& id, const Record& record) {
  LoadRecords();
  return std::ranges::count(record.Seen[mainKey].Items(), Value(id)) > 0;
}

void MarkManager::SetMarkClicked(const std::string& mainKey, const std::string& id) {
  SetMarkData(mainKey, id, _clicked);
}
bool MarkManager::CheckIfMarkClicked(const std::string& mainKey, const std::string& id) {
  return CheckIfHasData(mainKey, id, _clicked);
}
void MarkManager::SetMarkVipClicked(const std::string& mainKey, const std::string& id) {
  SetMarkData(mainKey, id, _vipClicked);
}
bool MarkManager::CheckIfMarkVipClicked(const std::string& mainKey, const std::string& id) {
  return !ProfileMgr::Get<VipProfile>()->IsVip() || CheckIfHasData(mainKey, id, _vipClicked);
}

void MarkManager::ForgetVip() {
  LoadRecords();
  if (_vipClicked.Seen.Size() == 0) return;
  _vipClicked.Seen.Clear();
  ProfileMgr::Prefs().DeleteKey(_vipClicked.StoreKey);
}

bool MarkManager::CheckIfMarkClicked_Period(const std::string& mainKey, int periodId) {
  return ProfileMgr::Prefs().HasKey(mainKey) && ProfileMgr::Prefs().GetInt(mainKey) == periodId;
}
void MarkManager::SetPeriodData(const std::string& mainKey, int periodId) {
  if (!CheckIfMarkClicked_Period(mainKey, periodId)) ProfileMgr::Prefs().SetInt(mainKey, periodId);
}

}  // namespace UIMark
