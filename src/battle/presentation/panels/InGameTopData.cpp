#include "battle/presentation/panels/InGameTopData.h"

#include "config/modes/GameModeHelper.h"
#include "core/time/TimeFormatter.h"

namespace TarnGUI {

void InGameTopData::Init(::GameMode gameMode) {
  GameMode = gameMode;
  PlayerCount = GameModeHelper::GetPlayerCount(gameMode);
}

void TimeInGameTopData::UpdateTime(float time) {
  LabelMiddle = time < 0 ? "" : Tarn::TimeFormatter::GameModeTimeFormate(time);
}

}  // namespace TarnGUI
