#include "ui/modes/PopPage_ACTInfo.h"

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/events/Messenger.h"
#include "text/LocalizeUtils.h"
#include "text/TextInterceptionMgr.h"

namespace TarnGUI {

void PopPage_ACTInfo::OnBringIn() {
  RefreshPage();
  Messenger::Broadcast("MSG_PageBringIn", "PopPage_ACTInfo");
}

void PopPage_ACTInfo::RefreshPage() {
  const auto mode = Param.GetEnum<GameMode>("Mode");
  const bool isActMode = GameModeHelper::IsActMode(mode);
  Title = isActMode ? LocalizeUtils::GetGameModeName(mode) : Param.Get<std::string>("Title");
  InfoTip = isActMode ? LocalizeUtils::GetGameModeDes(mode) : Param.Get<std::string>("Info");
  InfoSize = TextInterceptionMgr::GetTextPreferredRectSize(InfoTip, 1080, 30, 0, 1);
  IsShow = mode == GameMode::REALTIME_ACT_BDB || mode == GameMode::REALTIME_ACT_CFB;
  IsFlag = mode != GameMode::REALTIME_ACT_CFB;
}

}  // namespace TarnGUI
