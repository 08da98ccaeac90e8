#include "ui/social/profile/PopPage_ReputationInfo.h"

#include "text/LanguageManager.h"

namespace TarnGUI {

void PopPage_ReputationInfo::OnBringIn() {
  Param = PageParam::Hash("title", "ReputationRuleTitle", "msg", LanguageManager::GetValue("ReputationRule_2"));
  PopPage_InfoWithPoints::OnBringIn();
}

}  // namespace TarnGUI
