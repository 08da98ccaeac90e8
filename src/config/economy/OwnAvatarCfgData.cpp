/*
 * Loads avatars and avatar boxes from two files of the same shape and lists those on offer.
 * ReadAll and OfType are templates that serve both kinds. Items of the timed type are hidden until
 * their start time; this is checked at each call, so they appear without a reload. Lookups by id
 * ignore the time, and the IsOpen methods check it separately.
 */
#include "config/economy/OwnAvatarCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "core/time/TimeManager.h"

// ---------------------------------------------------------------- reading

template <class T>
static std::vector<Ref<T>> ReadAll(const char* file) {
  std::vector<Ref<T>> infos;
  const CfgRows rows(file);
  if (!rows) return infos;
  rows.Each<std::string>([&](const std::string& id, const Value& row) {
    // The info is added before its fields are checked, so a row without readable fields still
    // appears with its id.
    const auto& info = infos.emplace_back(New<T>());
    info->id = id;
    const CfgFields fields(row);
    if (!fields.Readable()) return;
    fields.Read("t", info->type).Read("ord", info->ord).Read("pt", info->priceType).Read("pv", info->priceVal);
    // Only boxes have this field read; for avatars the line is not compiled, so their type needs
    // no such member.
    if constexpr (std::is_same_v<T, AvatarBoxInfo>) fields.Read("eui", info->particle);
    // Without a readable date the start time keeps its default.
    if (const auto start = row["st"].To<DateTime>()) info->startAt = static_cast<int64_t>(start->ToUnix());
  });
  return infos;
}

void OwnAvatarCfgData::LoadConfig() {
  _avatars = ReadAll<AvatarInfo>("avatarData");
  _boxes = ReadAll<AvatarBoxInfo>("avatarBoxData");
}

// ---------------------------------------------------------------- asking

static bool Offered(const AvatarInfo& info, int timedType) {
  // Types other than the timed one are always on offer. The start moment itself already counts as
  // open.
  return info.type != timedType || Tarn::TimeManager::Inst()->ClientTrustyNowTime().ToUnix() >= info.startAt;
}
template <class T>
static std::vector<Ref<T>> OfType(const std::vector<Ref<T>>& infos, int type, int timedType) {
  std::vector<Ref<T>> found;
  std::ranges::copy_if(infos, std::back_inserter(found),
                       [=](const auto& info) { return info->type == type && Offered(*info, timedType); });
  // The sort is stable: items with equal "ord" keep the order of the file.
  std::ranges::stable_sort(found, {}, [](const auto& info) { return info->ord; });
  return found;
}

std::vector<Ref<AvatarInfo>> OwnAvatarCfgData::GetAllAvatarInfo(int avatarType) const {
  return OfType(_avatars, avatarType, AvatarInfo::Timed);
}
Ref<AvatarInfo> OwnAvatarCfgData::GetAvatarInfo(const std::string& id) const {
  return FindRow(_avatars, &AvatarInfo::id, id);
}
bool OwnAvatarCfgData::IsOpen(const std::string& id) const {
  const auto avatar = GetAvatarInfo(id);
  // An unknown id counts as open, so a caller that needs the avatar to exist must check that
  // itself.
  return !avatar || Offered(*avatar, AvatarInfo::Timed);
}

std::vector<Ref<AvatarBoxInfo>> OwnAvatarCfgData::GetAllAvatarBoxInfo() const {
  // Works on a copy of the list, so hidden boxes stay loaded and can appear later. All types are
  // included, in the order of the file and not by "ord".
  auto boxes = _boxes;
  std::erase_if(boxes, [](const auto& box) { return !Offered(*box, AvatarBoxInfo::Timed); });
  return boxes;
}
std::vector<Ref<AvatarBoxInfo>> OwnAvatarCfgData::GetAllBoxInfo(int avatarBoxType) const {
  return OfType(_boxes, avatarBoxType, AvatarBoxInfo::Timed);
}
Ref<AvatarBoxInfo> OwnAvatarCfgData::GetAvatarBoxInfo(const std::string& id) const {
  return FindRow(_boxes, &AvatarBoxInfo::id, id);
}
// Follows the same rule as IsOpen: an unknown box is open.
bool OwnAvatarCfgData::IsBoxOpen(const std::string& id) const {
  const auto box = GetAvatarBoxInfo(id);
  return !box || Offered(*box, AvatarBoxInfo::Timed);
}
