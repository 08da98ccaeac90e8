#include "ui/modes/BattleTips.h"

#include "config/modes/GameMode.h"
#include "net/realtime/group/GroupResultCode.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"
#include "ui/progression/SelectPlanePage.h"

static const char* TipOf(ModeLock reason) {
  switch (reason) {
    case ModeLock::None:
      return nullptr;
    case ModeLock::Level:
      return "ModeLocked";
    case ModeLock::Closed:
      return "EventClosedChooseModeAgain";
    case ModeLock::Reputation:
      return "PvpMatchFailedTip";
    case ModeLock::Earlier:
      return "PassPreviousMissionFirstStage";
    case ModeLock::Finished:
      return "AllStepCompleted";
    case ModeLock::Planes:
      return "ChoosePlaneFirst";
  }
  return nullptr;
}

static bool Tell(ModeLock reason, TipsType type) {
  const char* const tip = TipOf(reason);
  if (tip) TipsMar::Create(tip, type);
  return tip;
}

bool BattleTips::MayBegin(const Sortie& battle, const Action<>& goOn) {
  const ModeLock obstacle = battle.Obstacle();
  if (obstacle != ModeLock::Planes) return !Tell(obstacle, TipsType::Common);
  TarnGUI::SelectPlanePage::Open(battle, goOn);
  return false;
}

bool BattleTips::TellLock(ModeLock reason) { return Tell(reason, TipsType::Warning); }
bool BattleTips::ExplainLock(ModeLock reason) {
  if (reason != ModeLock::Reputation) return TellLock(reason);
  TarnGUI::ConfirmPage::Show("Info", "PvpMatchFailedMsg", "Ok", nullptr);
  return true;
}
bool BattleTips::MayMeetOthers() { return !ExplainLock(Sortie{GameMode::REALTIME_VER_QuickMatch}.Lock()); }

void BattleTips::TellJoinFailure(uint8_t code) {
  using Code = GroupResultCode;
  const char* const tip = code == Code::GroupNotExist                                            ? "JoinRoomFailedTip2"
                          : code == Code::GroupIsFull || code == Code::GroupPositionNotAvaliable ? "JoinRoomFailedTip1"
                          : code == Code::GroupIsMatching                                        ? "JoinRoomFailedTip4"
                                                                                                 : nullptr;
  if (tip) TipsMar::Create(tip, TipsType::Warning);
}
