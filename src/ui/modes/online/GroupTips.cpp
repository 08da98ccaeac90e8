#include "ui/modes/online/GroupTips.h"

#include "net/realtime/group/GroupResultCode.h"
#include "ui/pages/TipsMar.h"

void GroupTips::TellLock(ModeLock reason) {
  const char* const tip = reason == ModeLock::Reputation ? "PvpMatchFailedTip"
                          : reason == ModeLock::Closed   ? "EventClosedChooseModeAgain"
                          : reason == ModeLock::Level    ? "ModeLocked"
                                                         : nullptr;
  if (tip) TipsMar::Create(tip, TipsType::Warning);
}

void GroupTips::TellJoinFailure(uint8_t code) {
  using Code = GroupResultCode;
  const char* const tip = code == Code::GroupNotExist                                            ? "JoinRoomFailedTip2"
                          : code == Code::GroupIsFull || code == Code::GroupPositionNotAvaliable ? "JoinRoomFailedTip1"
                          : code == Code::GroupIsMatching                                        ? "JoinRoomFailedTip4"
                                                                                                 : nullptr;
  if (tip) TipsMar::Create(tip, TipsType::Warning);
}
