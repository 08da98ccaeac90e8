#include "ui/social/teams/Team_AvatarPage.h"

#include "engine/text/Text.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/binding/UIPictureBindings.h"
#include "ui/pages/PageMgr.h"
#include "ui/social/teams/Steps.h"

namespace TarnGUI {

void Team_AvatarPage::OnCreate() { Title = LanguageManager::GetValue("EditTeamTitle"); }

void Team_AvatarPage::OnBringIn() {
  std::string ground, sign;
  UITeamAvatarBinding::ParseAvatar(Param["TeamAvatar"].Text(), ground, sign);
  _backIndex = ParseNumber<int>(ground).value_or(1);
  _frontIndex = ParseNumber<int>(sign).value_or(1);
  _fromPage = Param["FromPage"].Text();
  Refresh();
}

void Team_AvatarPage::Refresh() {
  const auto code = [](int index) { return (index < 10 ? "0" : "") + std::to_string(index); };
  const auto label = [](const char* key, int index) {
    return LanguageManager::GetAddColonValue(key, AppendPos::Rear) + LocalNumbers::Format("{0}/{1}", index, Limit);
  };
  BackIcon = "Team_B_" + code(_backIndex);
  FrontIcon = "Team_F_" + code(_frontIndex);
  BackLabel = label("BackgroundLabel", _backIndex);
  FrontLabel = label("ForegroundLabel", _frontIndex);
  TeamAvatar = code(_backIndex) + code(_frontIndex);
}

void Team_AvatarPage::OnTapBack(const List& parameters) {
  _backIndex = StepAround(_backIndex, parameters, 1, Limit);
  Refresh();
}
void Team_AvatarPage::OnTapFront(const List& parameters) {
  _frontIndex = StepAround(_frontIndex, parameters, 1, Limit);
  Refresh();
}

void Team_AvatarPage::OnTapConfirm() {
  Hide();
  PageMgr::ShowPopPage(_fromPage, PageParam::Hash("TeamAvatar", TeamAvatar.Value));
}

}  // namespace TarnGUI
