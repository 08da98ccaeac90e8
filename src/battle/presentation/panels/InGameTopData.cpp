#include "battle/presentation/panels/InGameTopData.h"

#include "config/modes/GameModeHelper.h"
#include "core/time/TimeFormatter.h"
#include "net/realtime/BattlefieldMgr.h"

namespace TarnGUI {

void InGameTopData::Init(::GameMode gameMode) {
  GameMode = gameMode;
  PlayerCount = GameModeHelper::GetPlayerCount(gameMode);
}

void TimeInGameTopData::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  // The battle's controller only tells when the second changes: until then the clock would be empty.
  UpdateTime(static_cast<float>(BattlefieldMgr::Inst()->LeftTime()) / 1000);
}
void TimeInGameTopData::UpdateTime(float time) {
  LabelMiddle = time < 0 ? "" : Tarn::TimeFormatter::GameModeTimeFormate(time);
}

}  // namespace TarnGUI
