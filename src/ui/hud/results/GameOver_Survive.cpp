#include "ui/hud/results/GameOver_Survive.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightTimeMgr.h"
#include "core/SGData.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"

using Tarn::DataScope;
using Tarn::SGData;

namespace TarnGUI {

void GameOver_Survive::OnCreate() {
  GameOver_Base::OnCreate();
  Title = LanguageManager::GetValue("GAMEOVER");
  TitleColor = WinColor;
  IsVictory = true;
  SubTitle = LocalizeUtils::GetGameModeName(BattleContext::GameMode);
  WaveResult = LanguageManager::GetAddColonValue("WaveCompleted", AppendPos::Rear) + LocalNumbers::Text(Result("wave"));
  GameTime = Tarn::Utils::SecondToMinSecFormate(FightTimeMgr::Inst()->GameTime());
  // A new player can't play again here: his lessons go on in the hangar.
  if (SGData::GetBool("@FirstEnterSurvival", false, DataScope::Game)) Btn2Label = "";
  RefreshReward(0, true);
}

}  // namespace TarnGUI
