#include "ui/social/lists/FakeGroupMgr.h"

#include "net/realtime/RealtimeHelper.h"
#include "profiles/Sortie.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a row

void GroupItem::Validate() {
  if (!Layout) Layout = Owner().GetInChildren<ChatHeaderInfoLayout>(true);
}

std::string GroupItem::TextOf(const DisplayGroup& group) {
  return LanguageManager::GetValue("RecruitGroup", LocalizeUtils::GetGameModeName(group.GameMode)) + "\n" +
         LanguageManager::GetAddColonValue("GroupTag2", AppendPos::Rear) + group.GameMsg;
}

void GroupItem::SetUp(const DisplayGroup& group) {
  _group = group;
  Owner().SetActive(true);
  Layout->Set(group.CreatorTeamName, group.CreatorName, group.CreateAt);
  UserAvatar = group.CreatorAvatar;
  TeamAvatar = group.CreatorTeamAvatar;
  HasTeam = !group.CreatorTeamAvatar.empty();
  IsVip = group.IsVip;
  IsLeft = group.CreatId != UserProfile::Inst()->id;
  MemeberInfo = LocalNumbers::Format("{0}/{1}", group.PlayerCount, group.MaxPlayerCount);
  Message = TextOf(group);
}

void GroupItem::OnTapAvatar() { ShowPlayerBubble(_group.CreatId, _group.CreatorName, _group.CreatorTeamId); }

void GroupItem::OnTapJoin() {
  if (BattleTips::TellLock(Sortie{_group.GameMode}.Lock())) return;
  if (RealtimeHelper::IsInGroup()) return TipsMar::Create("JoinRoomFailedTip3", TipsType::Warning);
  RealtimeHelper::JoinGroupMatch(_group.GroupId, _group.GameMode)
      .Then([id = _group.GroupId](const GroupResult& result) {
        if (result.Success) return void(PageMgr::ShowBasePage("GroupRoomPage"));
        BattleTips::TellJoinFailure(result.Code);
        RealtimePlugin::RemoveDisplayGroup(id);
      });
}

// ---------------------------------------------------------------- the list

void FakeGroupMgr::AddFakeItem(int i, const DisplayGroup& group) {
  glm::vec2 size(1000, 170);
  const Text& label = *GroupItem->Get<TarnGUI::GroupItem>()->Said;
  const glm::vec2 room = label.Box().Size();  // in a row of that size
  size.y += std::max(0.f, label.PreferredHeight(TarnGUI::GroupItem::TextOf(group), room.x) - room.y);
  if (i == std::ssize(_rows)) _rows.emplace_back();
  _rows.at(i).Group = group;
  AddPlace(i, size, true);
}

void FakeGroupMgr::Show(int index) {
  Row& row = _rows[static_cast<size_t>(index)];
  if (!row.View && !_free.empty()) {
    row.View = _free.back();
    _free.pop_back();
  }
  if (!row.View) row.View = Instantiate(GroupItem, &Owner())->Get<TarnGUI::GroupItem>();
  const int side = row.Group.CreatId == UserProfile::Inst()->id ? 1 : -1;
  PlaceView(*Box::Of(row.View->Owner()), index, side);
  row.View->SetUp(row.Group);
}
void FakeGroupMgr::Hide(int index) {
  const auto view = std::exchange(_rows[static_cast<size_t>(index)].View, nullptr);
  if (!view) return;
  view->Owner().SetActive(false);
  _free.push_back(view);
}

}  // namespace TarnGUI
