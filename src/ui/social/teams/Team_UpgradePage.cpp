#include "ui/social/teams/Team_UpgradePage.h"

#include "profiles/goods/ResHelper.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

void Team_UpgradePage::OnBringIn() {
  ConfirmPage::OnBringIn();
  const auto type = Param["CostType"].Text();
  CostIcon = UIDataUtils::GetResIcon(type);
  CostValue = Param.GetInt("CostValue");
  IsMoneyEnough = ResHelper::IsResEnough(type, CostValue, false);
}

}  // namespace TarnGUI
