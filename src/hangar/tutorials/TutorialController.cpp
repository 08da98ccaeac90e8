#include "hangar/tutorials/TutorialController.h"

#include "app/Utils.h"
#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/missions/NpcBirthPointMgr.h"
#include "battle/presentation/audio/BGMController.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/units/GameObjectCreator.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "battle/units/flight/manoeuvres/AerobaticType.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/TutorialHint.h"
#include "core/HashCodeMgr.h"
#include "core/Invoker.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/GameAnalysis.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"

using enum FightTutorialState;
using Tarn::Invoker, Tarn::TimeEx;

constexpr const char *kHud = "HUDTutorialPage", *kDialog = "Tutorial_ConfirmDialog";

static void Record(const char* step) { GA::GameAnalysis::GA_TutorialStep(step, 1); }

// ---------------------------------------------------------------- its life

void TutorialController::Start() { Run(Begin()); }

Routine TutorialController::Begin() {
  Listen();
  MissionStart();
  if (FadeControl::Exist()) FadeControl::Inst()->ToTransparent();
  EnterState(a00_Init);
  co_await NextFrame;
}

void TutorialController::MissionStart() {
  CreatePlayerPlane();
  FightTimeMgr::Inst()->Timing();
}

void TutorialController::Listen() {
  Messenger::AddListener("UnitDestroy", this, &TutorialController::OnUnitDestroy);
  Messenger::AddListener("PlayerFireMissile", this, &TutorialController::OnPlayerFireMissile);
  Messenger::AddListener("PlayerFireCannon", this, &TutorialController::OnPlayerFireCannon);
  Messenger::AddListener("StartAerobatic", this, &TutorialController::OnStartAerobatic);
  Messenger::AddListener("Recalibrate", this, &TutorialController::OnRecalibate);
  Messenger::AddListener("Surrender", this, &TutorialController::OnTapReturnHangar);
  Messenger::AddListener("MSG_SelectControlMode", this, &TutorialController::OnSelectControlMode);
  Messenger::AddListener("MSG_ConfirmSelectControl", this, &TutorialController::OnConfirmSelectControl);
}

FightTutorialState TutorialController::CurFTState() { return Exist() ? Inst()->curFTState : a00_Init; }

// ---------------------------------------------------------------- the order of the steps

namespace {

struct Step {
  FightTutorialState State;
  const char* Record;  // for the analysis, when it is done
  FightTutorialState Next;
  float Lasts = 0;  // seconds of game time, if it ends by itself
};
constexpr Step kSteps[] = {
    {a00_Init, "02.欢迎弹窗", a01_DialogWelcome, 3},
    {a01_DialogWelcome, nullptr, b01_ChooseControl},
    {b01_ChooseControl, nullptr, b02_ConfirmChooseControl},
    // Here the ways of steering part.
    {c01_SelectGravityMode, nullptr, c02_Calibrate},
    {c02_Calibrate, nullptr, c03_DialogCompleteCalibrate},
    {c03_DialogCompleteCalibrate, nullptr, c04_LeftTilt},
    {c04_LeftTilt, "08.左倾设备向左飞行", c05_RightTilt},
    {c05_RightTilt, "09.右倾设备向右飞行", e07_FireMissile},
    {d01_SelectControlPadMode, nullptr, d02_FlyToLeft},
    {d02_FlyToLeft, "12.左滑手柄向左飞", d03_FlyToRight},
    {d03_FlyToRight, "13.右滑手柄向右飞", e07_FireMissile},
    // And meet again.
    {e07_FireMissile, "15.发射导弹", e08_FireCannon},
    {e08_FireCannon, "16.发射机炮", e09_DialogRoll},
    {e09_DialogRoll, nullptr, e10_LeftRoll, 4},
    {e10_LeftRoll, "17.向左横滚机动", e11_RightRoll},
    {e11_RightRoll, "18.向右横滚机动", e17_DownRoll},
    {e17_DownRoll, "19.向下后滚翻", e12_DialogCompleteRoll},
    {e12_DialogCompleteRoll, nullptr, e13_DialogFindEnemy, 3},
    {e13_DialogFindEnemy, nullptr, e14_DialogDestroyEnemy, 3},
    {e14_DialogDestroyEnemy, "20.击落敌机", e15_DialogCompleteDestroyEnemy},
    {e15_DialogCompleteDestroyEnemy, nullptr, e16_DialogCompleteFight, 2},
};
const Step* StepOf(FightTutorialState state) {
  const auto* found = std::ranges::find(kSteps, state, &Step::State);
  return found == std::end(kSteps) ? nullptr : found;
}

void Say(const std::string& text, const char* button, Action<> answer, bool closeVisible = true) {
  TarnGUI::ConfirmPage::Show("", text, button, std::move(answer), closeVisible, false,
                             PageParam::Hash("pageName", kDialog));
}
/// Gives the page before time to close, also while the game is paused.
void Soon(Action<> action) {
  Invoker::Inst()->InvokeDelayRealTime(std::move(action), 0.2f, TutorialController::DelayInvokerGroup);
}

}  // namespace

void TutorialController::EnterState(FightTutorialState state) {
  curFTState = state;
  Messenger::Broadcast("FTStateEnter", state, MessengerMode::DontRequireListener);
  tiltSustain = 0;
  if (const Step* step = StepOf(state); step && step->Lasts > 0) CompleteStateDelay(state, step->Lasts);
  const auto goOn = [=, this](const char* record) {
    return [=, this] {
      TimeEx::ResumeTime();
      CompleteStateDelay(state, 0);
      Record(record);
    };
  };
  switch (state) {
    case a00_Init:
      PageMgr::ShowPopPage(kHud);
      return;
    case a01_DialogWelcome:
      Say(GetWelcomeMsg(), "RESUME", {this, &TutorialController::OnTapContinue});
      return TimeEx::PauseTime();
    case b01_ChooseControl:
      return Soon([] { PageMgr::ShowPopPage("PopPage_SelectControlMode"); });
    case c01_SelectGravityMode:
      return Say("tHint_gravityAccelerationSelected", "RESUME", goOn("05.重力感应提示框点继续"));
    case c02_Calibrate:
      return Soon([] {
        PageMgr::ShowPopPage("PopPage_Calibrate");
        Record("06.进行校准");
      });
    case c03_DialogCompleteCalibrate:
      Say(LocalizeUtils::GetTutorialHint(TutorialHint::calibrateCompleted), "RESUME", goOn("07.校准完继续"));
      return TimeEx::PauseTime();
    case d01_SelectControlPadMode:
      TimeEx::PauseTime();
      return Soon([=] { Say("tHint_controlPadSelected", "RESUME", goOn("11.摇杆模式提示框点继续")); });
    case e13_DialogFindEnemy:
      return CreateNPC();
    case e16_DialogCompleteFight:
      PageMgr::Hide(kHud);
      Say(
          LocalizeUtils::GetTutorialHint(TutorialHint::fightCompleted), "Return",
          [=, this] {
            if (curFTState == state) OnTapReturnHangar();  // he may have chosen to fly on
          },
          false);
      if (BGMController::Exist()) BGMController::Inst()->FadeOut();
      return TimeEx::PauseTime();
    default:
      return;
  }
}

void TutorialController::CompleteState(FightTutorialState state) {
  Messenger::Broadcast("FTStateComplete", state, MessengerMode::DontRequireListener);
  if (state == b02_ConfirmChooseControl) {
    TimeEx::ResumeTime();
    const bool hasStick = ProfileMgr::LocalUserProfile()->IsControlPad;
    EnterState(hasStick ? d01_SelectControlPadMode : c01_SelectGravityMode);
    return Record(hasStick ? "10.选择摇杆模式" : "04.选择重力感应");
  }
  const Step* step = StepOf(state);
  if (!step) return;
  if (state == a00_Init) Record("01.开始教程");
  if (step->Record) Record(step->Record);
  EnterState(step->Next);
}

void TutorialController::CompleteStateDelay(FightTutorialState state, float delay) {
  delayFTState = state;
  CancelCalls(&TutorialController::DoDelayCompleteState);
  CallLater(&TutorialController::DoDelayCompleteState, delay);
}
bool TutorialController::IsDelayingComplete(FightTutorialState state) const {
  return state == delayFTState && IsCallPending(&TutorialController::DoDelayCompleteState);
}
void TutorialController::DoDelayCompleteState() { CompleteState(delayFTState); }

std::string TutorialController::GetWelcomeMsg() const {
  return LanguageManager::GetValue("tHint_welcomeFightNoChinese");
}
void TutorialController::OnTapContinue() {
  Record("03.欢迎点继续");
  CompleteState(curFTState);
}

// ---------------------------------------------------------------- who flies

void TutorialController::CreatePlayerPlane() {
  GameObjectCreator::CreateLocalPlayerPlaneInOfflineMode(TutorialMgr::GetTutorialPlane(),
                                                         NpcBirthPointMgr::GetPlayerDefaultBirthPos(), glm::vec3(0), 1);
}

void TutorialController::CreateNPC() {
  constexpr float kDistance = 3000, kAside = 300;
  const glm::vec3 player = BattleContext::PlayerPosition();
  NpcUnitCreateInfo enemy;
  enemy.hashCode = HashCodeMgr::GetHashCode();
  enemy.aiID = TutorialMgr::GetNPCLevel();
  enemy.unitId = CfgDataCollection::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(enemy.aiID)->GetPlaneId();
  enemy.position = NpcBirthPointMgr::GetClosetPostion(player, kDistance) +
                   glm::vec3(Random::Range(0.f, kAside), 0, Random::Range(0.f, kAside));
  enemy.rotation = LookRotation(player - enemy.position);
  GameObjectCreator::CreateOfflineNpcUnit(enemy);
}

// ---------------------------------------------------------------- what the player does

/// Completes a step when the player has steered in its direction for long enough.
void TutorialController::Update() {
  constexpr float kSeconds = 3, kTilt = 0.0001f, kStick = 0.3f;
  const float turn = FlightAcceleration::currentAcceleration().y;
  const bool isRight = curFTState == c04_LeftTilt    ? turn <= -kTilt
                       : curFTState == c05_RightTilt ? turn >= kTilt
                       : curFTState == d02_FlyToLeft ? turn < -kStick
                                                     : curFTState == d03_FlyToRight && turn > kStick;
  tiltSustain = isRight ? tiltSustain + Clock::Frame() : 0;
  if (tiltSustain > kSeconds) CompleteState(curFTState);
}

void TutorialController::Did(FightTutorialState state, float delay) {
  if (curFTState == state && !IsDelayingComplete(state)) CompleteStateDelay(state, delay);
}
void TutorialController::OnPlayerFireMissile(int) { Did(e07_FireMissile, 4); }
void TutorialController::OnPlayerFireCannon(int) { Did(e08_FireCannon, 4); }
void TutorialController::OnStartAerobatic(AerobaticType manoeuvre) {
  if (manoeuvre == AerobaticType::RollLeft) Did(e10_LeftRoll, 5);
  if (manoeuvre == AerobaticType::RollRight) Did(e11_RightRoll, 5);
  if (manoeuvre == AerobaticType::FlipFlop) Did(e17_DownRoll, 5);
}

void TutorialController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  if (!unit->IsCurrentPlayer()) {
    if (curFTState == e13_DialogFindEnemy) curFTState = e14_DialogDestroyEnemy;  // so early, and no other enemy comes
    return CompleteStateDelay(curFTState, 2);
  }
  CallLater(&TutorialController::CreatePlayerPlane, 3);
  if (FadeControl::Exist()) FadeControl::Inst()->FadeoutThenFadein(2.5f);
}

void TutorialController::OnRecalibate() {
  if (curFTState == c02_Calibrate) CompleteStateDelay(c02_Calibrate, 1);
}
void TutorialController::OnSelectControlMode() {
  if (curFTState == b01_ChooseControl) CompleteState(b01_ChooseControl);
}
void TutorialController::OnConfirmSelectControl() {
  if (curFTState == b02_ConfirmChooseControl) CompleteState(b02_ConfirmChooseControl);
}

// ---------------------------------------------------------------- the end

void TutorialController::OnTapReturnHangar() {
  Record("21.点击返回机库");
  Record("22.回到机库");
  ReturnToHangar();
}

void TutorialController::OnTapRestart() {
  TimeEx::ResumeTime();
  PageMgr::Hide(kDialog);
  PageMgr::ShowPopPage(kHud);
  if (BGMController::Exist()) BGMController::Inst()->PlayInGameMusic();
  EnterState(c02_Calibrate);
}

void TutorialController::ReturnToHangar() {
  TutorialMgr::CompleteStage(TutorialStage::LearnFight, true);
  TimeEx::ResumeTime();
  TutorialMgr::StopWork();
  BattleContext::GameMode = GameMode::NULL_;
  TutorialMgr::RestoreSelectPlaneAfterTutorial();
  Tarn::Utils::LoadToHangar();
  Invoker::Inst()->CancelInvokeEventByGroupId(DelayInvokerGroup);
}
