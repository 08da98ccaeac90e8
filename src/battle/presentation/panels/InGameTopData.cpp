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
  UpdateTime(static_cast<float>(BattlefieldMgr::Inst()->LeftTime()) / 1000);  // the next second only comes later
}
void TimeInGameTopData::UpdateTime(float time) {
  LabelMiddle = time < 0 ? "" : Tarn::TimeFormatter::GameModeTimeFormate(time);
}

}  // namespace TarnGUI
