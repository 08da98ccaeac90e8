#include "ui/modes/online/GroupRoomItem.h"

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/ParameterKey.h"
#include "profiles/Sortie.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/progression/SelectPlanePage.h"

namespace TarnGUI {

void GroupRoomItem::Init(int position, bool isTeammate) {
  _position = position;
  Visible = true;
  HasPlayer = false;
  IsTeammate = isTeammate;
  ItemBKG = isTeammate ? "Home_team_0" : "Opponent";
}

void GroupRoomItem::SetUp(const DictionaryRef& member) {
  HasPlayer = member != nullptr;
  const auto group = RealtimePlugin::Group;
  if (!member || !group) return;
  const auto text = [&](uint8_t key) { return member->Get<std::string>(key); };
  _userId = text(ParameterKey::UserId);
  ItemBKG = IsTeammate ? "Home_team_1" : "Opponent_0";
  IsFree = group->GameMode() != GameMode::REALTIME_FREE_FLIGHT && !GameModeHelper::IsActMode(group->GameMode());
  Avatar = text(CloudMsgKey::UserAvatar);
  PlayerName = text(ParameterKey::NickName);
  TeamAvatar = text(CloudMsgKey::TeamAvatar);
  IsReady = member->Get<bool>(ParameterKey::Opinion);
  Cannon = UIDataUtils::GetWeaponSprite(member->Get<int>(CloudMsgKey::CannonId));
  Missile = UIDataUtils::GetWeaponSprite(member->Get<int>(CloudMsgKey::MissileId));

  const auto planes = member->Get<std::vector<int>>(CloudMsgKey::PlaneIds);
  const auto coats = member->Get<std::vector<int>>(CloudMsgKey::CoatIds);
  PlaneName = planes.empty() ? "" : LocalizeUtils::GetPlaneName(planes[0]);
  Property<std::string>* const pictures[] = {&Plane1, &Plane2, &Plane3};
  for (size_t i = 0; i < std::size(pictures); i++) {
    *pictures[i] =
        i < coats.size() && coats[i] != 0 ? "plane/display/texture:" + UIDataUtils::GetPlaneTexture(coats[i]) : "";
  }

  const bool isMine = _userId == RealtimeClient::UserId();
  IsMaster = group->MasterUserId() == _userId;
  SelectPlaneBtnVisible = isMine;
  KickVisible = isMine || group->MasterUserId() != RealtimeClient::UserId();
}

void GroupRoomItem::OnTapSelectPlane() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  RealtimeClient::ChangeOpinionAsync(false);
  SelectPlanePage::Open({group->GameMode()});
}

void GroupRoomItem::OnTapKick() {
  const std::string name = "<color=#27D7FFFF>" + PlayerName.GetValue() + "</color>";
  const auto remove = [userId = _userId] {
    const auto group = RealtimePlugin::Group;
    if (group && group->Contain(userId)) BehindCover(RealtimeClient::RemovePlayerAsync(userId));
  };
  ConfirmPage::Show("KickOutRoomTitle", LanguageManager::GetValue("KickOutConfirmMsg", name), "Cancel", nullptr, "OK",
                    remove);
}

void GroupRoomItem::OnTapInvite() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  if (BattleTips::ExplainLock(Sortie{group->GameMode()}.Lock())) return;
  Dictionary param{{"position", _position}, {"alternativePosition", Value()}};
  // In a practice of two against two, the guest can take either seat of a side.
  if (group->GameMode() == GameMode::REALTIME_PRACTICE_2V2) {
    param.Set("alternativePosition", ToValue(std::vector{(_position + 2) % 4}));
  }
  PageMgr::ShowPopPage("PopPage_Invitation", param);
}

}  // namespace TarnGUI
