#include "battle/flow/missions/NavalBattleController.h"

#include "battle/ai/AIPlaneBonusCfgData.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/missions/NpcBirthPointMgr.h"
#include "battle/flow/status/BattleStatus_NavalBattle.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/DramaAnimationClipMgr.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/presentation/camera/MovieCameraAnimator.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitManager.h"
#include "battle/units/ships/Warship.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/bases/NavalBattleDramaTxtCfgData.h"
#include "config/bases/NavalBattleUnitCoordCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "core/content/Loader.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/hud/DramaPage.h"

using Tarn::UnitType;
using TarnGUI::DramaPage;

bool NavalBattleController::isCreatedEnemyNPC = true;
bool NavalBattleController::IsCreatedEnemyNPC() { return isCreatedEnemyNPC; }

static const NavalBattleCfgData& Missions() { return *CfgDataCollection::Get<NavalBattleCfgData>(); }
static NavalBattleUnitCoord PlaceOf(const std::string& id) {
  return CfgDataCollection::Get<NavalBattleUnitCoordCfgData>()->GetCoord(id);
}

// ---------------------------------------------------------------- the beginning

void NavalBattleController::AddListener() {
  OfflineMissionController::AddListener();
  Messenger::AddListener(Warship::MSG_WarshipDestroy, this, &NavalBattleController::OnWarshipDestroy);
  Messenger::AddListener("DramaAnimEvt", this, &NavalBattleController::OnDramaAnimEvt);
  Messenger::AddListener("MovieCameraAnimFinishClip", this, &NavalBattleController::OnMovieCameraAnimFinishClip);
}
void NavalBattleController::OnDestroy() {
  OfflineMissionController::OnDestroy();
  isCreatedEnemyNPC = true;
}

void NavalBattleController::MissionStart() {
  const int mission = BattleContext::MissionIndex;
  missionLevel = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(mission);
  nbLevBean = Missions().GetNavalBattleLevelBean(mission, missionLevel);
  if (!Exists(nbLevBean)) return;
  OfflineMissionController::MissionStart();
  Log::Info(nbLevBean->ToString());
  isCreatedEnemyNPC = false;
  _planes = ProfileMgr::Get<NavalBattlePlaneProfile>()->GetChoosedPlaneList(missionID, nbLevBean->planeCategory);
  canUsePlaneCount = static_cast<int>(_planes.size());
  const auto record = Record<BattleStatus_NavalBattle>();
  record->mLev = missionLevel;
  record->planes = _planes;

  CreatePlayerPlane();
  CreateTaskWarship(*nbLevBean->subtaskList.front());
  PrepareDramaMsg();
  PrepareDramaAnim();
  CallLater(&NavalBattleController::FadeoutScreen, 4);
  CallLater(&NavalBattleController::DisplayDrama, 4.5f);
  FightTimeMgr::Inst()->Timing();
  BattleUIAgent::Inst()->UpdateWave_NavalBattle(1, Missions().GetNavalBattleBean(missionID)->LevelCnt());
  BattleUIAgent::HideHUDWithoutMovement();
  Run(ShowTitle());
}
Routine NavalBattleController::ShowTitle() {
  co_await RealSeconds(2);
  TextManager::Inst()->ShowNavalBattleTitle(LocalizeUtils::GetNavalBattleMissionName_UppderCase(missionID));
}

// ---------------------------------------------------------------- the story

void NavalBattleController::PrepareDramaMsg() {
  const auto texts = CfgDataCollection::Get<NavalBattleDramaTxtCfgData>();
  for (const auto& line : texts->GetDramaTxt(missionID, missionLevel, subtaskIdx + 1)) dramaMsgQueue.push(line);
}
void NavalBattleController::PrepareDramaAnim() const {
  MovieCameraAnimator::Inst()->PrepareAnimQueue(
      DramaAnimationClipMgr::GetNavalBattleEntryClipNameList(missionID, missionLevel));
}
/// Darkens the screen before the first film, which brings the picture back.
void NavalBattleController::FadeoutScreen() {
  if (FadeControl::Exist() && MovieCameraAnimator::Inst()->HasNext()) FadeControl::Inst()->Fadeout(0.5f);
}

void NavalBattleController::DisplayDrama() {
  if (dramaMsgQueue.empty()) return DramaDisplayComplete();
  const auto films = MovieCameraAnimator::Inst();
  withDramaCameraAnim = films->HasNext();
  withDramaCameraAnim ? films->PlayNext(_flagship) : ShowDramaTxtMsg();
}
void NavalBattleController::ShowDramaTxtMsg() {
  if (dramaMsgQueue.empty() || !DramaPage::Inst()) return;
  const std::string line = dramaMsgQueue.front();
  dramaMsgQueue.pop();
  UnitsAudioHelper::PlayeUIClip("DramaTxtMsg");
  DramaPage::Inst()->ShowMsg(line, {this, &NavalBattleController::OnDramaMsgFadeout},
                             {this, &NavalBattleController::OnTapSkipDrama}, true);
}
/// Each film tells when its line of text has to come.
void NavalBattleController::OnDramaAnimEvt(DramaAnimEvtType evt) {
  if (evt == DramaAnimEvtType::StartDisplayMsg && withDramaCameraAnim && isFighting) ShowDramaTxtMsg();
}
void NavalBattleController::OnMovieCameraAnimFinishClip() {
  if (withDramaCameraAnim && isFighting) CallLater(&NavalBattleController::DisplayDrama, 0);
}
void NavalBattleController::OnDramaMsgFadeout() {
  if (!withDramaCameraAnim && isFighting) CallLater(&NavalBattleController::DisplayDrama, 1);
}
void NavalBattleController::OnTapSkipDrama() const {
  const auto films = MovieCameraAnimator::Inst();
  if (withDramaCameraAnim && films->IsPlaying()) films->Skip();
}

void NavalBattleController::DramaDisplayComplete() {
  MovieCameraAnimator::Inst()->Stop();  // ends films that have no line left
  withDramaCameraAnim = false;
  CallLater(&NavalBattleController::EnterNextSubtask, 1);
  if (subtaskIdx >= 1) return;
  BattleUIAgent::BringInHUD();
  CallLater(&NavalBattleController::HUDPartZoomIn, 0.2f);
}
void NavalBattleController::HUDPartZoomIn() {
  Messenger::Broadcast("HUDPartZoomIn", MessengerMode::DontRequireListener);
}

// ---------------------------------------------------------------- tasks

bool NavalBattleController::IsSwitching() const {
  return IsCallPending(&NavalBattleController::DisplayDrama) ||
         IsCallPending(&NavalBattleController::EnterNextSubtask) ||
         IsCallPending(&NavalBattleController::CreateEnemyNpc);
}

void NavalBattleController::EnterNextSubtask() {
  if (!isFighting) return;
  subtaskIdx += 1;
  if (subtaskIdx > nbLevBean->SubtaskCnt()) return CompleteLastSubtask();
  if (subtaskIdx == 1) CreateWingman();
  UpdateSubtask();
}

static NavalBattleController::SubtaskTimeType ClockOf(NavalBattleSubtaskType type) {
  using enum NavalBattleSubtaskType;
  using Clock = NavalBattleController::SubtaskTimeType;
  return type >= C1 ? Clock::Decrease : type >= B1 ? Clock::Increase : Clock::None;
}
void NavalBattleController::UpdateSubtask() {
  curSubtaskBean = nbLevBean->GetSubtaskBean(subtaskIdx);
  curRewardBean = Missions().GetNavalBattleRewardBean(missionID, missionLevel, subtaskIdx);
  subtaskTimeType = ClockOf(curSubtaskBean->taskType);
  subtaskSustainTime = 0;
  const auto hud = BattleUIAgent::Inst();
  hud->HideWaringTime();
  const auto texts = CfgDataCollection::Get<NavalBattleDramaTxtCfgData>();
  const std::string aim = texts->GetSubtaskTxt(missionID, missionLevel, subtaskIdx);
  hud->UpdateWave_NavalBattle(subtaskIdx, nbLevBean->SubtaskCnt());
  hud->UpdateDisplay_NavalBattle(subtaskTimeType != SubtaskTimeType::None);
  hud->UpdateAim_NavalBattle(aim);
  if (!aim.empty()) ShowTaskInfo(aim, 0);
  CallLater(&NavalBattleController::CreateEnemyNpc, 0.5f);
}

void NavalBattleController::CheckEnemyInBattlefield() {
  if (!isFighting || !curSubtaskBean) return;
  bool hasPlanes = false, hasBatteries = false;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!unit || unit->Camp == BattleContext::PlayerCamp()) continue;
    (unit->IsBattery() ? hasBatteries : hasPlanes) = true;
  }
  enum Aim { Planes, Batteries, Both };
  const int aim = static_cast<int>(curSubtaskBean->taskType) % 3;
  if ((hasPlanes && aim != Batteries) || (hasBatteries && aim != Planes)) return;

  Record<BattleStatus_NavalBattle>()->taskMask |= 1 << (subtaskIdx - 1);
  subtaskTimeType = SubtaskTimeType::None;
  BattleUIAgent::Inst()->HideWaringTime();
  if (subtaskIdx >= nbLevBean->SubtaskCnt()) return CompleteLastSubtask();
  GoOn();
}
void NavalBattleController::GoOn() {
  PrepareDramaMsg();
  CallLater(&NavalBattleController::DisplayDrama, 0.5f);
}
void NavalBattleController::CompleteLastSubtask() {
  const int mask = Record<BattleStatus_NavalBattle>()->taskMask;
  const bool isPassed =
      ProfileMgr::Get<NavalBattleProfile>()->IsMissionLevelPassedWithMerge(missionID, missionLevel, mask);
  Finish(isPassed ? GameResult::Win : GameResult::Lose);
}
void NavalBattleController::MissionFailed() { GameFailed(); }
void NavalBattleController::GameFailed() { Finish(GameResult::Lose); }
void NavalBattleController::BeforeFinish(GameResult) {
  isCreatedEnemyNPC = true;
  BattleUIAgent::Inst()->HideWaringTime();
  MovieCameraAnimator::Inst()->Stop();
}

// ---------------------------------------------------------------- the clock of a task

static constexpr Color WARN_TIME_COLOR{1, 0, 0, 1};
static void ShowFightTime(float time, Color color = {1, 1, 1, 1}) {
  BattleUIAgent::Inst()->UpdateFightTime_NavalBattle(time, color);
}

void NavalBattleController::Update() {
  if (isFighting && subtaskTimeType != SubtaskTimeType::None) UpdateSubtaskTime();
}
void NavalBattleController::UpdateSubtaskTime() {
  subtaskSustainTime += Clock::Frame();
  const float limit = curSubtaskBean->taskArg;
  if (subtaskSustainTime >= limit) return SubtaskTimeout();
  if (Clock::Game() - lastRefeshTime <= 0.9) return;
  lastRefeshTime = Clock::Game();
  if (subtaskTimeType == SubtaskTimeType::Decrease) return ShowTimeLeft(limit - subtaskSustainTime);
  ShowFightTime(subtaskSustainTime);
}

void NavalBattleController::ShowTimeLeft(float timeRemain) {
  const auto hud = BattleUIAgent::Inst();
  const float last = std::exchange(lastTimeRemain, timeRemain);
  const auto passes = [=](float moment) { return timeRemain < moment && last >= moment; };
  if (passes(31)) hud->WarningTime(30, 1);
  if (passes(11)) hud->WarningTime(10, 1);
  ShowFightTime(timeRemain, timeRemain < 31 ? WARN_TIME_COLOR : Color{1, 1, 1, 1});
}

/// A clock that counts down ends the battle. Where it counts up, the battle goes on without this task's reward.
void NavalBattleController::SubtaskTimeout() {
  const auto hud = BattleUIAgent::Inst();
  hud->HideWaringTime();
  const bool isLost = subtaskTimeType == SubtaskTimeType::Decrease;
  subtaskTimeType = SubtaskTimeType::None;
  if (isLost) {
    ShowFightTime(0, WARN_TIME_COLOR);
    return MissionFailed();
  }
  ShowFightTime(curSubtaskBean->taskArg);
  if (subtaskIdx < nbLevBean->SubtaskCnt()) GoOn();
}

// ---------------------------------------------------------------- who takes part

void NavalBattleController::CreatePlayerPlane() {
  const auto place = PlaceOf(nbLevBean->subtaskList.front()->playerCoordList.front());
  const int plane = _planes.empty() ? CurrentPlane() : _planes[_planes.size() - canUsePlaneCount];
  CreatePlayer(plane, place.position, canUsePlaneCount, EulerOf(place.rotation));
}

void NavalBattleController::CreateWingman() {
  const auto profile = ProfileMgr::Get<NavalBattlePlaneProfile>();
  for (int slot = 0; slot < profile->WingmanPlaneCnt(); slot++) {
    const int plane = profile->GetWingmanChoosedPlane(slot);
    const auto info = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(plane);
    CreateNpc({.aiID = 15000 + (info ? info->Id : 101),
               .unitId = plane,
               .camp = BattleContext::PlayerCamp(),
               .position = NpcBirthPointMgr::GetRandomBirthPoint(),
               .alias = LanguageManager::GetValue("Wingman")});
  }
}

void NavalBattleController::CreateEnemyNpc() {
  for (int i = 0; i < curSubtaskBean->enemyPlaneAmt; i++) {
    CreateNpc({.aiID = curSubtaskBean->enemyPlaneLev,
               .unitId = curSubtaskBean->enemyPlaneModel,
               .position = PlaceOf(curSubtaskBean->enemyPlaneCoordList.front()).position + OnBall(150)});
  }
  if (subtaskIdx > 1) CreateTaskWarship(*curSubtaskBean);
  CheckEnemyInBattlefield();
  isCreatedEnemyNPC = true;
}

void NavalBattleController::CreateTaskWarship(const NavalBattleSubtaskBean& task) {
  for (size_t i = 0; i < task.enemyWarshipList.size(); i++) {
    const auto& key = task.enemyWarshipList[i];
    const auto place = PlaceOf(task.enemyWarshipCoordList.at(i));
    const auto source = Loader::GameEctPrefabLoader(Missions().GetWarshipPrefabName(key));
    const auto ship = Instantiate(source, place.position, place.rotation);
    if (!ship) continue;
    ship->Get<Warship>()->Init(Missions().GetWarshipCode(key), task.enemyCannonBatteryLev, task.enemyMissileBatteryLev);
    if (!_flagship) _flagship = ship;
  }
}

// ---------------------------------------------------------------- losses

void NavalBattleController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  OfflineMissionController::OnUnitDestroy(unit);
  if (!isFighting) return;
  if (unit->IsCurrentPlayer()) {
    LosePlane();
  } else if (unit->Camp != BattleContext::PlayerCamp() && unit->Action &&
             BattleContext::IsCurrentPlayer(unit->Action->LastAttackHashCode)) {
    TextManager::Inst()->ShowRewardInfo("xp", CountPrey(unit));
  }
  const bool isTold = DramaPage::Inst() && DramaPage::Inst()->IsPlaying();
  if (!IsSwitching() && !isTold) CheckEnemyInBattlefield();
}

void NavalBattleController::LosePlane() {
  canUsePlaneCount -= 1;
  Record<BattleStatus_NavalBattle>()->pkc += 1;
  canUsePlaneCount < 1 ? MissionFailed() : ReturnPlayer(&NavalBattleController::CreatePlayerPlane);
}

int NavalBattleController::CountPrey(const Ref<UnitManager>& unit) {
  if (const auto plane = unit->Action.As<AIPlaneAction>()) {
    CountKill(plane->AiID);
    return CfgDataCollection::Get<AIPlaneBonusCfgData>()->GetBonusExp(plane->AiID);
  }
  if (!curRewardBean) return 0;
  const bool isMissile = unit->UnitType == UnitType::MissileBattery;
  const auto record = Record<BattleStatus_NavalBattle>();
  (isMissile ? record->mbAtTask : record->cbAtTask).push_back(subtaskIdx);
  return isMissile ? curRewardBean->missileBatteryExp : curRewardBean->cannonBatteryExp;
}

void NavalBattleController::OnWarshipDestroy(const Ref<Warship>& warship, const Ref<UnitManager>& unit) {
  const std::string killer = BattleContext::GetNickName(unit->Action->LastAttackHashCode);
  TextManager::Inst()->ShowKillInfo(killer, warship->NickName, true, false, false);
}
