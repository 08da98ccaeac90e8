#include "ui/social/teams/Team_EditPage.h"

#include "engine/text/Text.h"
#include "messaging/TeamProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "text/FilterWordManager.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/teams/Steps.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

constexpr int kRequireStep = 100;

void Team_EditPage::OnCreate() { Title = LanguageManager::GetValue("EditTeamTitle"); }

void Team_EditPage::TakeAvatar() { TeamAvatar = Param.Get("TeamAvatar", std::string(DefaultAvatar)); }
void Team_EditPage::OnRefresh() {
  TakeAvatar();
  const std::string& name = ProfileMgr::Get<TeamProfile>()->TeamName;
  if (!name.empty()) TeamName = name;
}

void Team_EditPage::OnBringIn() {
  const auto team = ProfileMgr::Get<TeamProfile>();
  TeamName = team->TeamName;
  TeamDesc = team->TeamDesc;
  TeamAvatar = team->TeamAvatar;
  TeamTypeIndex = static_cast<int>(team->TeamType);
  TeamRequireIndex = team->TeamRequire / kRequireStep;
  UpdateTeamType();
  UpdateTeamRequire();
  TeamDesc.OnChange += WhileOpen(&Team_EditPage::TeamDescPropertyOnChange);
}

/// Filters the text while the player types. Forced changes come from here, and are left alone.
void Team_EditPage::TeamDescPropertyOnChange(bool forceChange) {
  if (!forceChange) TeamDesc.SetValue(InputFilter::Filter(TeamDesc, 0, false), true);
}

// ---------------------------------------------------------------- who may join

void Team_EditPage::UpdateTeamType() { TeamType = LocalizeUtils::GetTeamType(TeamTypeIndex); }
void Team_EditPage::UpdateTeamRequire() { TeamRequire = TeamRequireIndex * kRequireStep; }
void Team_EditPage::OnTapType(const List& parameters) {
  constexpr int kLast = static_cast<int>(TeamTypeEnum::TeamType_Closed);
  TeamTypeIndex = StepAround(TeamTypeIndex, parameters, 0, kLast);
  UpdateTeamType();
}
void Team_EditPage::OnTapRequire(const List& parameters) {
  constexpr int kMost = 1000;
  TeamRequireIndex = StepAround(TeamRequireIndex, parameters, 0, kMost);
  UpdateTeamRequire();
}

// ---------------------------------------------------------------- other taps

void Team_EditPage::OnTapEditAvatar() {
  PageMgr::ShowPopPage("Team_AvatarPage", PageParam::Hash("TeamAvatar", TeamAvatar.Value, "FromPage", PageName));
}
void Team_EditPage::OnTapRename() {
  PageMgr::ShowPopPage("Team_RenamePage", PageParam::Hash("TeamName", TeamName.Value, "IsBackTeam", true));
}

void Team_EditPage::OnTapConfirm() {
  TeamDesc = std::string(Trim(TeamDesc.Value));
  const auto team = ProfileMgr::Get<TeamProfile>();
  const bool isSame = TeamDesc.Value == team->TeamDesc && TeamAvatar.Value == team->TeamAvatar &&
                      TeamTypeIndex == static_cast<int>(team->TeamType) && TeamRequire == team->TeamRequire;
  if (isSame) return Hide();
  if (FilterWordManager::Contain(TeamDesc)) return TipsMar::Create("TeamDescContainFilterWord", TipsType::Warning);
  Client::Request("EditTeam", {TeamAvatar.Value, TeamTypeIndex, TeamRequire.Value, TeamDesc.Value})
      .Then([](const JsonRPCResult& result) {
        if (result.Success()) Team_TeamPage::ShowOwnTeam();
      });
  Hide();
}

}  // namespace TarnGUI
