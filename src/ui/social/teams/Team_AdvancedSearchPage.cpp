#include "ui/social/teams/Team_AdvancedSearchPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/social/teams/Steps.h"

namespace TarnGUI {

constexpr int kHonorStep = 100;

/// Like `std::clamp`, but also works when `high` is less than `low`.
static int Clamp(int value, int low, int high) { return value < low ? low : std::min(value, high); }

void Team_AdvancedSearchPage::OnCreate() {
  _maxTeamMememberCount = CfgDataCollection::Get<MiscCfgData>()->Get("MaxTeamMembers", 0);
  Title = LanguageManager::GetValue("AdvancedSearchLabel");
}

void Team_AdvancedSearchPage::OnBringIn() {
  MinMember = Param.GetInt("MinMember");
  MaxMember = Param.GetInt("MaxMember");
  HonorValue = Param.GetInt("MinHonorValue");
  CanJoinOnly = Param.Get("CanJoinOnly", false);
  _honorValueIndex = HonorValue / kHonorStep;
  ShowEnds();
}

void Team_AdvancedSearchPage::ShowEnds() {
  CanLowerLeast = MinMember > 1;
  CanRaiseLeast = MinMember + 1 < MaxMember;
  CanLowerMost = MinMember + 1 < MaxMember;
  CanRaiseMost = MaxMember < _maxTeamMememberCount;
}

void Team_AdvancedSearchPage::OnTapMinMember(const List& parameters) {
  MinMember = Clamp(MinMember + StepOf(parameters), 1, MaxMember - 1);
  ShowEnds();
}
void Team_AdvancedSearchPage::OnTapMaxMember(const List& parameters) {
  MaxMember = Clamp(MaxMember + StepOf(parameters), MinMember + 1, _maxTeamMememberCount);
  ShowEnds();
}
void Team_AdvancedSearchPage::OnTapHonor(const List& parameters) {
  constexpr int kMost = 1000;
  _honorValueIndex = StepAround(_honorValueIndex, parameters, 0, kMost);
  HonorValue = _honorValueIndex * kHonorStep;
}
void Team_AdvancedSearchPage::OnTapCanJoinOnly() { CanJoinOnly = !CanJoinOnly; }

void Team_AdvancedSearchPage::OnTapConfirm() {
  Hide();
  PageMgr::ShowBasePage("Team_SearchPage",
                        PageParam::Hash("MinMember", MinMember.Value, "MaxMember", MaxMember.Value, "MinHonorValue",
                                        HonorValue.Value, "CanJoinOnly", CanJoinOnly.Value));
}

}  // namespace TarnGUI
