#include "battle/flow/missions/BaseMissionController.h"

#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleDisplayUnit.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/online/MedalEtcCfgData.h"
#include "config/settings/AppCfgData.h"
#include "core/HashCodeMgr.h"
#include "core/events/Messenger.h"
#include "engine/net/RoomClient.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/PlayerAgent.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"

static auto Settings() { return CfgDataCollection::Get<AppCfgData>(); }

float BaseMissionController::FirstWaveWaitTime() { return Settings()->FirstWaveWaitTime; }
float BaseMissionController::WaveFixedWaitTime() { return Settings()->WaveFixedWaitTime; }
float BaseMissionController::WaveStartDelayTime() { return Settings()->WaveStartDelayTime; }
float BaseMissionController::InfoTotalTime() {
  const auto& settings = Settings();
  return settings->TimeInfoFadein + settings->TimeInfoSustain + settings->TimeInfoFadeout;
}
float BaseMissionController::XpTotalTime() {
  const auto& settings = Settings();
  return settings->TimeRewardFadein + settings->TimeRewardSustain + settings->TimeRewardFadeout;
}

// ---------------------------------------------------------------- beginning and end

void BaseMissionController::Awake() {
  GameMode = BattleContext::GameMode;
  RealtimeClient::Rooms()->Received += {this, &BaseMissionController::EventCall};
  AddListener();
}
void BaseMissionController::OnDestroy() { RemoveListener(); }
void BaseMissionController::AddListener() {
  Messenger::AddListener("UnitDestroy", this, &BaseMissionController::OnUnitDestroy);
  Messenger::AddListener("UnitDecreaseHP", this, &BaseMissionController::UnitDecreaseHP);
}
void BaseMissionController::RemoveListener() {}

void BaseMissionController::MissionStart() {
  if (FadeControl::Exist()) FadeControl::Inst()->ToTransparent();
  battleMgr = BattleManager::Inst();
  missionID = BattleContext::MissionIndex;
  isFighting = true;
  if (GameMode != GameMode::LABS_NAVAL_BATTLE)
    CallLater(&BaseMissionController::ShowMode, Settings()->ShowGameModeDelay);
}

// ---------------------------------------------------------------- news

/// What the player has to do, or where he flies freely.
static std::string SubTitle(GameMode mode, int missionID) {
  if (GameModeHelper::IsFreeMode(mode)) return LocalizeUtils::GetTerrainName(BattleContext::TerrainName());
  if (mode == GameMode::LABS_NAVAL_BATTLE) return "";
  if (mode != GameMode::BOSS) return LocalizeUtils::GetGameModeSubTitle(mode, "");
  const auto aim = CfgDataCollection::Get<CareerCfgData>()->GetMajorSubtaskType(mode, missionID);
  return LocalizeUtils::GetGameModeSubTitle(mode, EnumName(aim));
}
void BaseMissionController::ShowMode() {
  TextManager::Inst()->ShowGameInfo(LocalizeUtils::GetGameModeName(GameMode), SubTitle(GameMode, missionID));
}

static Routine ShowLater(std::string text, float delay, Action<std::string> show) {
  co_await Seconds(delay);
  if (!BattleManager::IsGameOver()) show(text);
}
void BaseMissionController::Replace(TaskHandle& news, const std::string& text, float delay, Action<std::string> show) {
  if (news) Stop(news);
  news = Run(ShowLater(text, delay, std::move(show)));
}
static void ShowInfo(const std::string& text) { TextManager::Inst()->ShowGameInfo(text, ""); }

void BaseMissionController::ShowGameInfo(const std::string& text, float delay) {
  Replace(_gameInfo, text, delay, &ShowInfo);
}
void BaseMissionController::ShowTaskInfo(const std::string& text, float delay) {
  Replace(_taskInfo, text, delay, [](const std::string& task) { TextManager::Inst()->ShowTaskInfo(task); });
}
void BaseMissionController::ShowWaveInfo(int currentWave, float delay) {
  ShowGameInfo(LanguageManager::GetValue("Wave") + " " + LocalNumbers::Text(currentWave), delay);
}
void BaseMissionController::ShowWaveCompeleteInfo(int currentWave, float delay) {
  Replace(_waveComplete, LanguageManager::GetValue("WaveComplete", currentWave), delay, &ShowInfo);
}

// ---------------------------------------------------------------- commands of team mates

void BaseMissionController::EventCall(uint8_t eventCode, const Value& parameters, int) {
  if (eventCode == Realtime::EventCode::SendCommand) SendCommand(parameters[RoomClient::kContentKey].Entries());
}
void BaseMissionController::SendCommand(const Dictionary& data) {
  const std::string sender = BattleContext::GetNickName(data.Get<int>(CloudMsgKey::HashCode));
  TextManager::Inst()->ShowCommandInfo(sender, data.Get<int>(CloudMsgKey::CommandId));
  UnitsAudioHelper::PlayeUIClip("Ingameorder");
}

// ---------------------------------------------------------------- kills

/// Whether nothing is told of a kill: there are many of that kind, they have news of their own, or the unit was already
/// gone when this client entered the battle.
static bool IsSilent(GameMode mode, const UnitManager& unit) {
  if (!unit.Action->HasLived()) return true;
  switch (mode) {
    case GameMode::REALTIME_FREE_FLIGHT:
      return unit.Action->HasGivenUp();
    case GameMode::LABS_NAVAL_BATTLE:
      return unit.IsBattery();
    case GameMode::REALTIME_ACT_BDB:
      return unit.UnitType == Tarn::UnitType::Building;
    default:
      return false;
  }
}
static int KillExp(GameMode mode, int medal) {
  const auto medals = CfgDataCollection::Get<MedalEtcCfgData>();
  const int area = medals->GetArea(medal);
  switch (mode) {
    case GameMode::REALTIME_VER_1V1:
      return medals->Get1v1KillExp(area);
    case GameMode::REALTIME_VER_2V2:
      return medals->Get2v2KillExp(area);
    case GameMode::REALTIME_VER_4V4:
      return medals->Get4v4KillExp(area);
    default:
      return 0;
  }
}

void BaseMissionController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  if (IsSilent(GameMode, *unit)) return;
  const auto isMate = [](bool myself, Camp camp) { return myself || BattleContext::IsPlayerTeamate(camp); };
  const int killerHash = unit->Action->LastAttackHashCode;
  const auto killer = BattleContext::GetDisplayUnit(killerHash);
  TextManager::Inst()->ShowKillInfo(killer ? killer->NickName : "", unit->NickName,
                                    killer && isMate(killer->IsMyself(), killer->Camp),
                                    isMate(unit->IsMyself(), unit->Camp), unit->UnitType == Tarn::UnitType::Plane);

  if (!GameModeHelper::IsPVPMode(GameMode) || !HashCodeMgr::IsPlayer(killerHash) || !BattlefieldMgr::Exist()) return;
  const auto victim = BattlefieldMgr::Inst()->GetPlayerAgent(unit->HashCode);
  if (!victim || !victim->ActorProperties) return;
  const int exp = KillExp(GameMode, victim->ActorProperties->Get<int>(CloudMsgKey::Medal));
  if (exp >= 1) TextManager::Inst()->ShowRewardInfo("xp", exp);
}

// ---------------------------------------------------------------- hits

void BaseMissionController::UnitDecreaseHP(const DictionaryRef& data) {
  if (HashCodeMgr::IsPlayer(data->Get<int>(CloudMsgKey::AttackerHashCode))) CountHit(*data);
  if (HashCodeMgr::IsPlayer(data->Get<int>(CloudMsgKey::HashCode))) ShowHit(*data);
}
void BaseMissionController::CountHit(const Dictionary& data) {
  const float multiplier = data.Get(CloudMsgKey::X2Damage, 1.f);
  const bool critical = multiplier > 1.01f;
  if (critical) {
    TextManager::Inst()->ShowX2damange(LanguageManager::GetValue("Damage") + "X" + LocalNumbers::Text(multiplier));
  }
  const auto status = BattleStatusMgr::BattleStatus.As<BattleStatus_Offline>();
  if (!status || BattleManager::IsGameOver()) return;
  if (critical) status->criCnt += 1;
  status->totalDamage += data.Get<float>(CloudMsgKey::Damage);
}
void BaseMissionController::ShowHit(const Dictionary& data) {
  const float reduction = data.Get<float>(CloudMsgKey::DamageReduce);
  if (reduction > 0.001f) {
    TextManager::Inst()->ShowReduceDamge(LanguageManager::GetValue("ReduceDamage", std::lrint(reduction)));
  }
  const auto source = data.Get(CloudMsgKey::DamageSource, DamageSource::Unknown);
  if (source == DamageSource::Cannon) BattleUIAgent::Inst()->ShowCannonDamage();
  if (source == DamageSource::Missile) BattleUIAgent::Inst()->ShowMissileDamage();
}
