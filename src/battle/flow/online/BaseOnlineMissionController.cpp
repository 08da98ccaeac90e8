#include "battle/flow/online/BaseOnlineMissionController.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeTimeCfgData.h"
#include "core/events/Messenger.h"
#include "engine/net/RoomClient.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/sync/PlayerAgent.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/hud/HUDPage.h"

namespace Realtime {

static void Tell(const std::string& title, const std::string& more = "") {
  if (TextManager::Exist()) TextManager::Inst()->ShowGameInfo(title, more);
}

void BaseOnlineMissionController::Start() { Run(StartWhenLoaded()); }
Routine BaseOnlineMissionController::StartWhenLoaded() {
  co_await Until([] { return GameRoomMgr::Inst()->FinishLoadBattlefield; });
  MissionStart();
}
void BaseOnlineMissionController::UpdateBattlefieldInfo(const Dictionary&) {}
void BaseOnlineMissionController::GameOver() {}

void BaseOnlineMissionController::Update() {
  const auto room = GameRoomMgr::Inst();
  if (!room->GameStarted || room->GameClosed) return SetEnabled(false);
  const int left = BattlefieldMgr::Inst()->LeftTime();  // changes once a second
  if (std::exchange(_shownTime, left) != left) BattleUIAgent::Inst()->UpdateTime(static_cast<float>(left) / 1000);
}

// ---------------------------------------------------------------- what the server says

/// The game's own pilots hear of a hit this way, too: only the room's server knows who was hit.
static void TellOfHit(const DictionaryRef& hit) {
  Messenger::Broadcast("ApplyDamage", hit->Get<int>(CloudMsgKey::HashCode),
                       hit->Get<int>(CloudMsgKey::AttackerHashCode), MessengerMode::DontRequireListener);
  Messenger::Broadcast("UnitDecreaseHP", hit, MessengerMode::DontRequireListener);
}

void BaseOnlineMissionController::EventCall(uint8_t eventCode, const Value& parameters, int senderId) {
  BaseMissionController::EventCall(eventCode, parameters, senderId);
  const Value& content = parameters[RoomClient::kContentKey];
  switch (eventCode) {
    case EventCode::PlayerJoinBattlefiled:
      return TellOfPlayer(content.Entries(), "EnterGameAgain");
    case EventCode::PlayerLeaveBattlefiled:
    case EventCode::EarlyExit:
      return TellOfPlayer(content.Entries(), "LeftGame");
    case EventCode::UpdateDamageContent:
      return TellOfHit(content.As<DictionaryRef>());
    case EventCode::EnteringOvertime:
      return EnteringOvertime();
    case EventCode::RoundOver:
      return RoundOver(content.As<int>());
    case EventCode::NextRound:
      return NextRound(content.As<int>());
    case EventCode::GameOver:
      return GameOver();
    default:
      return;
  }
}

void BaseOnlineMissionController::TellOfPlayer(const Dictionary& record, const char* what) {
  const auto player = BattlefieldMgr::Inst()->GetPlayerAgent(record.Get<int>(CloudMsgKey::HashCode));
  if (!player || !TextManager::Exist()) return;
  TextManager::Inst()->ShowFieldPlayerStateInfo(
      LocalizeUtils::GetFieldPlayerStateInfo(player->NickName(), what, BattleContext::IsPlayerTeamate(player->Camp)));
}

void BaseOnlineMissionController::EnteringOvertime() const {
  const int seconds = CfgDataCollection::Get<GameModeTimeCfgData>()->GetGameOverTime(GameMode);
  const bool isBases = GameMode == GameMode::REALTIME_ACT_BDB;
  Tell(LanguageManager::GetValue("PVPOverTime", seconds),
       LanguageManager::GetValue(isBases ? "BDBOverTimeInfo" : "PVPOverTimeInfo"));
}

// ---------------------------------------------------------------- rounds

void BaseOnlineMissionController::RoundOver(int roundIndex) {
  Tell(LanguageManager::GetValue("REALTIME_ACT_BDB_RoundOver", roundIndex));
  ResetAllMissile();
}

/// All units begin anew. The screen stays black until the player flies in again.
void BaseOnlineMissionController::NextRound(int roundIndex) {
  if (roundIndex > 1) {
    if (BattleManager::Exist()) BattleManager::Inst()->IsInMovie = true;
    if (FadeControl::Exist()) FadeControl::Inst()->SetToBlack();
    CancelCannonShooting();
    ResetAllMissile();
    for (const auto& unit : std::vector(BattleContext::GetAllUnits())) {
      if (unit) unit->Owner().SetActive(false);
    }
  }
  Run(ShowRound(roundIndex));
}
Routine BaseOnlineMissionController::ShowRound(int roundIndex) {
  co_await RealSeconds(2);
  Tell(LanguageManager::GetValue("REALTIME_ACT_BDB_Round", roundIndex));
}
void BaseOnlineMissionController::CancelCannonShooting() {
  if (const auto hud = BattleUIAgent::Hud()) hud->CannonBtnRelease();
}
void BaseOnlineMissionController::ResetAllMissile() {
  for (const auto& missile : std::vector(BattleContext::GetMissileList())) {  // a copy, as each leaves the list
    if (missile) missile->RoundReset();
  }
}

// ---------------------------------------------------------------- sides

void CampScoreController::UpdateBattlefieldInfo(const Dictionary& info) {
  RedScore = info.Get(CloudMsgKey::RedScore, RedScore);
  BlueScore = info.Get(CloudMsgKey::BlueScore, BlueScore);
}
static bool IsBlue() { return GameRoomMgr::Inst()->MyCamp == Camp::Blue; }
int CampScoreController::OwnScore() const { return IsBlue() ? BlueScore : RedScore; }
int CampScoreController::OpponentScore() const { return IsBlue() ? RedScore : BlueScore; }

}  // namespace Realtime
