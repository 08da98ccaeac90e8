#include "hangar/tutorials/TutorialMgr.h"

#include "config/modes/GameMode.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/type/Type.h"
#include "hangar/tutorials/HangarGuider.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"
#include "ui/pages/PageMgr.h"

std::vector<TutorialStage> TutorialMgr::completeStage, TutorialMgr::cacheStage, TutorialMgr::sentStage;
bool TutorialMgr::isWork = false, TutorialMgr::isTold = false;
TutorialStage TutorialMgr::lesson = TutorialStage::LearnFight;
int TutorialMgr::selectPlaneBefore = 0;

void TutorialMgr::Construct() { KeepAcrossScenes(&Owner()); }

// ---------------------------------------------------------------- what is finished

void TutorialMgr::Reset() {
  if (isWork) PutOff();
  completeStage.clear();
  cacheStage.clear();
  sentStage.clear();
  isTold = false;
}

void TutorialMgr::LoadRecordData(const std::string& jsonData) {
  completeStage.clear();
  isTold = true;  // also by an empty text or list
  const Value record = Json::Parse(jsonData);
  for (const auto& [name, value] : record.Entries()) {
    const auto stage = ParseEnum<TutorialStage>(name.Text);
    if (!stage || EnumName(*stage) != name.Text || value.To<int>() != 1) continue;
    completeStage.push_back(*stage);
    std::erase(cacheStage, *stage);
  }
  // The server may have written this record before it heard of the last lessons.
  for (const auto& news : {cacheStage, sentStage}) completeStage.insert(completeStage.end(), news.begin(), news.end());
}

bool TutorialMgr::IsComplete(TutorialStage stage) { return std::ranges::count(completeStage, stage) > 0; }
bool TutorialMgr::HasToLearn(TutorialStage stage) {
  return (isTold || ProfileMgr::Get<PlaneProfile>()->OwnsNone()) && !IsComplete(stage);
}
bool TutorialMgr::KnowsPlayer() { return isTold && ProfileMgr::Get<PlaneProfile>()->IsTold(); }

void TutorialMgr::CompleteStage(TutorialStage stage, bool syn) {
  if (IsComplete(stage)) return;
  completeStage.push_back(stage);
  if (!std::ranges::count(cacheStage, stage)) cacheStage.push_back(stage);
  if (syn) FlushCacheStage();
}

void TutorialMgr::FlushCacheStage() {
  if (cacheStage.empty()) return;
  const auto stages = std::exchange(cacheStage, {});
  sentStage.insert(sentStage.end(), stages.begin(), stages.end());
  List names;
  for (const TutorialStage stage : stages) names.push_back(EnumName(stage));
  Client::RequestQuietly("CompleteTutorialStageBatch", {Json::Write(names)}).Then([=](const JsonRPCResult& result) {
    if (result.Code() == RPCCode::PlayerLeft) return;
    for (const TutorialStage stage : stages) {
      std::erase(sentStage, stage);
      const bool isKnown = result.Success() || std::ranges::count(cacheStage, stage);
      if (!isKnown) cacheStage.push_back(stage);  // else he would have to learn it again
    }
  });
}

bool TutorialMgr::AfterService_Rename() {
  return !isWork && IsComplete(TutorialStage::BuyMissile) && !IsComplete(TutorialStage::Rename);
}

// ---------------------------------------------------------------- the present lesson

bool TutorialMgr::IsWork() { return isWork; }
bool TutorialMgr::IsGuided() { return isWork && lesson != TutorialStage::LearnFight; }

/// In the stored settings: the lesson on a function that has opened, until the player is through. Nothing else would
/// begin the lesson again, for example after the client was killed.
constexpr const char* kUnfinished = "LessonPutOff";

void TutorialMgr::StartWork(TutorialStage stage) {
  isWork = true;
  lesson = stage;
  if (stage >= TutorialStage::F1) {
    ProfileMgr::Prefs().SetInt(kUnfinished, static_cast<int>(stage));
    ProfileMgr::Prefs().Save();
  }
  HangarGuider::Inst()->BlockFullScreen();
  const auto keeper = Inst();
  keeper->Run(keeper->ReadyStartWork(stage));
}
void TutorialMgr::JustStopWork() {
  isWork = false;
  if (Exist()) Inst()->StopAllTasks();
}
void TutorialMgr::StopWork() {
  if (isWork && lesson >= TutorialStage::F1) {
    ProfileMgr::Prefs().DeleteKey(kUnfinished);
    ProfileMgr::Prefs().Save();
  }
  PutOff();
}
void TutorialMgr::PutOff() {
  if (HangarGuider::Exist()) HangarGuider::Inst()->Clear();
  JustStopWork();
}

/// None for stages that have no lesson in the hangar.
static HangarGuideState FirstStep(TutorialStage stage) {
  using enum HangarGuideState;
  static constexpr std::pair<TutorialStage, HangarGuideState> kSteps[] = {
      {TutorialStage::BuyPlane, Sa00_InitGuideStage1},
      {TutorialStage::BuyMissile, Sb01_InitGuideStage2},
      {TutorialStage::BuyEngine, Sc01_InitGuideStage3},
      {TutorialStage::T1, T1_01},
      {TutorialStage::T2, T2_01},
      {TutorialStage::F1, F1_01},
      {TutorialStage::F2, F2_01},
      {TutorialStage::F3, F3_01},
      {TutorialStage::F4, F4_01},
      {TutorialStage::F5, F5_01},
      {TutorialStage::F6, F6_01},
      {TutorialStage::F7, F7_01},
      {TutorialStage::F8, F8_01},
      {TutorialStage::F9, F9_01},
      {TutorialStage::FA, FA_01},
      {TutorialStage::FB, FB_01},
  };
  const auto* found = std::ranges::find(kSteps, stage, &std::pair<TutorialStage, HangarGuideState>::first);
  return found == std::end(kSteps) ? None : found->second;
}

Routine TutorialMgr::ReadyStartWork(TutorialStage stage) {
  const HangarGuideState first = FirstStep(stage);
  co_await EndOfFrame;
  if (first != HangarGuideState::None && stage != TutorialStage::T2) {
    constexpr double kPatience = 1;
    const auto isThere = [] { return PageMgr::IsPageActice("MainPage"); };
    const double begin = Clock::Real();
    co_await Until([=] { return isThere() || Clock::Real() - begin > kPatience; });
    if (!isThere()) co_return PutOff();  // the player has left the page meanwhile, and could touch nothing
  }
  co_await EndOfFrame;
  const auto guider = HangarGuider::Inst();
  first == HangarGuideState::None ? guider->Clear() : guider->EnterState(first);
}

void TutorialMgr::EnterHangar() {
  Inst();  // a lesson may begin while the hangar closes: then it is too late to make the manager
  const bool isBeginner = HasToLearn(TutorialStage::BuyPlane) || ProfileMgr::Get<PlaneProfile>()->OwnsNone() ||
                          HasToLearn(TutorialStage::Rename) || HasToLearn(TutorialStage::PlaySuvive);
  if (isBeginner) {
    StartWork(TutorialStage::BuyPlane);  // this lesson has all of these
  } else if (HasToLearn(TutorialStage::BuyMissile)) {
    StartWork(TutorialStage::BuyMissile);
  } else if (GameFuncMgr::IsEquipmentUnlocked() && HasToLearn(TutorialStage::BuyEngine)) {
    StartWork(TutorialStage::BuyEngine);
  } else if (const int late = ProfileMgr::Prefs().GetInt(kUnfinished)) {
    StartWork(static_cast<TutorialStage>(late));
  }
}

// ---------------------------------------------------------------- the first flight

int TutorialMgr::GetTutorialPlane() { return TUTORIAL_PLANE; }
int TutorialMgr::GetTutorialPlaneCoatId() { return TUTORIAL_PLANE_COAT_ID; }
int TutorialMgr::GetNPCLevel() { return 11101; }

void TutorialMgr::LearnHowToFight() {
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  selectPlaneBefore = planes->CurrentPlane;
  planes->CurrentPlane = GetTutorialPlane();  // not stored: who leaves the game now finds his own plane again
  StartWork(TutorialStage::LearnFight);
  RealtimeHelper::OfflineMode(GameMode::TUTORIAL, TUTORIAL_TERRAIN);
}
void TutorialMgr::RestoreSelectPlaneAfterTutorial() {
  ProfileMgr::Get<PlaneProfile>()->SetCurrentPlane(selectPlaneBefore);
}
