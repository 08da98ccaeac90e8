#include "ui/lobby/PopPage_Unlock.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/tween/Animate.h"
#include "engine/ui/graphics/Graphic.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

namespace {

constexpr int kAmongModes = -1, kAtChat = -2;

struct Function {
  const char* Key;
  int Slot;
  const char* Icon;
  const char* Name;
  std::optional<TutorialStage> Lesson = {};
};
constexpr Function kFunctions[] = {
    {"refit", MainPage::OfRefits, "Icon_Main_Refit", "Research"},
    {"team", MainPage::OfTeam, "Icon_Main_Team", "Team", TutorialStage::F3},
    {"friend", MainPage::OfFriends, "Icon_Main_Friend", "Friends", TutorialStage::F5},
    {"task", MainPage::OfTasks, "Icon_Main_Task", "Mission"},
    {"career", kAmongModes, "icon_unlock_career", "CareerMode", TutorialStage::F1},
    {"naval", kAmongModes, "icon_unlock_task", "MissionMode", TutorialStage::F4},
    {"4v4", kAmongModes, "icon_unlock_Duel", "REALTIME_VER_4V4", TutorialStage::F2},
    {"cfb", kAmongModes, "icon_Main_Capture", "REALTIME_ACT_CFB", TutorialStage::F6},
    {"bdb", kAmongModes, "icon_Main_base", "REALTIME_ACT_BDB", TutorialStage::F8},
    {"tsc", kAmongModes, "Icon_Main_Existence", "REALTIME_ACT_TSC", TutorialStage::F9},
    {"race", kAmongModes, "icon_unlock_activity", "SingleActiveMode", TutorialStage::FB},
    {"chat", kAtChat, "Icon_Main_Chat", "GlobalChat", TutorialStage::F7},
};

const Function* Find(const std::string& key) {
  const auto* found = std::ranges::find(kFunctions, key, &Function::Key);
  return found == std::end(kFunctions) ? nullptr : found;
}

}  // namespace

void PopPage_Unlock::OnCreate() { halfMoveTime = moveTime * 0.5f; }

void PopPage_Unlock::OnBringIn() {
  if (iconRect) {
    iconRect->AnchoredPosition = initAnchorPos;
    iconRect->Owner().SetLocalScale(glm::vec3(1));
    iconRect->Owner().SetActive(true);
    if (const auto image = iconRect->Get<Graphic>()) image->SetAlpha(1);  // the last flight may have faded it
  }
  if (bg) bg->Alpha = 1;

  unlockFuncName = Param.Get("func", std::string());
  if (unlockFuncName.empty()) return;
  if (const Function* function = Find(unlockFuncName)) {
    Icon = function->Icon;
    FuncName = LanguageManager::GetValue(function->Name);
    unlockSibling = function->Slot;
  }
  if (!FindOpenPage<MainPage>()) return;
  if (iconRect) unlockSibling >= 0 ? FlyToButton() : FlyToPlace();
  if (bg) AlphaTo(bg, 0, bgAnimTime).Delay(showTime + bgAnimDelayTime).Ease(bgCurve);
}

void PopPage_Unlock::OnFinishBringIn() { UnitsAudioHelper::PlayeUIClip("FunctionUnlock"); }
void PopPage_Unlock::OnDismiss() { Param.Clear(); }
void PopPage_Unlock::OnFinishDismiss() {
  if (IsFlying()) {  // another page has closed this one
    KillTweens(&iconRect->Owner());
    if (bg) KillTweens(bg);
    MakeRoom();
    Land();
  }
  CheckTutorial(unlockFuncName);
  ProfileMgr::LocalUserProfile()->SetUntoldLevel(0);
}
void PopPage_Unlock::OnTapClose() {
  if (!IsFlying()) Hide();
}

void PopPage_Unlock::CheckTutorial(const std::string& funcName) {
  const Function* function = Find(funcName);
  if (!function || !function->Lesson) return;
  if (CfgDataCollection::Get<AppCfgData>()->OpenExtraGuide && !TutorialMgr::IsWork()) {
    TutorialMgr::StartWork(*function->Lesson);
  }
}

// ---------------------------------------------------------------- the flight

void PopPage_Unlock::FlyToButton() {
  TargetAnchorPos = GetTargetAnchorPos(FindOpenPage<MainPage>()->GetFuncMenuScreenPos(unlockSibling));
  animStartTime = Clock::Real();
  AnchorTo(iconRect, TargetAnchorPos, moveTime)
      .Delay(showTime)
      .Ease(iconCurve)
      .OnUpdate({this, &PopPage_Unlock::Notify})
      .OnComplete({this, &PopPage_Unlock::Land});
  ScaleTo(&iconRect->Owner(), glm::vec3(0.6f), moveTime).Delay(showTime).Ease(iconCurve);
}

void PopPage_Unlock::FlyToPlace() {
  const bool isMode = unlockSibling == kAmongModes;
  const auto page = FindOpenPage<MainPage>();
  const auto& button = isMode ? page->fightBtn : page->chatBtn;
  TargetAnchorPos = isMode ? glm::vec2(784, -385) : glm::vec2(-892, -310);
  if (button) {  // wherever this screen has it
    TargetAnchorPos = Owner().PointToLocal(button->Owner().PointToWorld({button->Area().Center(), 0}));
  }
  AnchorTo(iconRect, TargetAnchorPos, moveTime)
      .Delay(showTime)
      .Ease(iconCurve)
      .OnComplete({this, &PopPage_Unlock::Land});
  ScaleTo(&iconRect->Owner(), glm::vec3(0.8f), moveTime).Delay(showTime).Ease(iconCurve);
  if (const auto image = iconRect->Get<Graphic>()) AlphaTo(image, 0, 0.6f).Delay(showTime + 0.4f).Ease(iconCurve);
}

bool PopPage_Unlock::IsFlying() const { return iconRect && IsTweening(&iconRect->Owner()); }

void PopPage_Unlock::Land() {
  iconRect->Owner().SetActive(false);
  if (const auto page = FindOpenPage<MainPage>(); page && unlockSibling >= 0) page->ShowFuncMenu(unlockSibling);
  Hide();
}

void PopPage_Unlock::Notify() {
  if (Clock::Real() >= animStartTime + showTime + halfMoveTime) MakeRoom();
}
void PopPage_Unlock::MakeRoom() {
  if (const auto page = FindOpenPage<MainPage>(); page && unlockSibling >= 0) page->PlayFuncUnlockAnim(unlockSibling);
}

glm::vec2 PopPage_Unlock::GetTargetAnchorPos(glm::vec2 screenPos) const {
  const auto camera = PageMgr::UICam.Get();
  return camera ? glm::vec2(Owner().PointToLocal(camera->ScreenToWorld({screenPos, 0}))) : screenPos;
}

}  // namespace TarnGUI
