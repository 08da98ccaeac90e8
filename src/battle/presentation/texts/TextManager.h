#pragma once
#include <string>

#include "core/MonoSingleton.h"

class FlowInfoManager;
namespace TarnGUI {
class InGameLabelItem;
}

/// Shows texts in a battle, each kind in a place of its own. What the template has no place for is not shown.
class TextManager : public MonoSingleton<TextManager> {
 public:
  Ref<TarnGUI::InGameLabelItem> gameInfoItem, rewardItem, x2damageItem, autoPilotItem, reduceDamageItem;
  Ref<TarnGUI::InGameLabelItem> bossItem, taskInfo, warningTimeItem, countdownItem;
  Ref<FlowInfoManager> killInfoMgr, commandInfoMgr, dfmTipMgr, flagInfoItem;

  void ShowAutoPilotInfo(const std::string& val);
  void DismissAutoPilotInfo();
  /// About manoeuvres and their energy.
  void ShowDFMTip(const std::string& val);

  /// News of the battle, in two lines.
  void ShowGameInfo(const std::string& val, const std::string& subVal);
  /// Tells a player who has flown into something why his plane is lost.
  void ShowCrash();
  void ShowNavalBattleTitle(const std::string& value);
  /// "title_what to do".
  void ShowTaskInfo(const std::string& value);
  void ShowBossText(const std::string& val);
  /// "xp" or "score"; nothing below 1.
  void ShowRewardInfo(const std::string& type, int val);
  void ShowX2damange(const std::string& val);
  void ShowReduceDamge(const std::string& val);

  // ---- the clock; in seconds
  void ShowWarningTime(const std::string& val, float sustain);
  void HideWarningTime();
  void ShowCountdownTime(float time);
  void HideCountdownTime();

  // ---- lists of lines, the newest ones
  void ShowKillInfo(const std::string& killer, const std::string& dead, bool killerIsMate, bool deadIsMate,
                    bool deadIsPlane);
  void ShowFieldPlayerStateInfo(const std::string& val);
  void ShowCommandInfo(const std::string& alias, int commandId);
  void ShowFlagInfo(const std::string& val);
};
