#include "hangar/chests/LuckyChestManager.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "core/content/Loader.h"
#include "core/data/Find.h"
#include "engine/object/Layers.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "hangar/FogParamsController.h"
#include "hangar/ViewControl.h"
#include "hangar/chests/LuckyCameraTween.h"
#include "hangar/chests/LuckyChestTween.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/shop/LuckyChestPage.h"
#include "ui/widgets/screen/UITools.h"

using TarnGUI::PageHepler;

/// The chest that has the model.
static int KeyOf(int chestId) { return chestId < 3 ? 2 : chestId < 5 ? 4 : 6; }
std::string LuckyChestManager::GetLuckyChestPrefabName(int chestId) {
  return chestId == 3 || chestId == 4 ? "Epic Chest" : chestId == 5 || chestId == 6 ? "Legend Chest" : "Rare Chest";
}

// ---------------------------------------------------------------- the models

void LuckyChestManager::Construct() {
  if (luckyCam) vc = luckyCam->Get<ViewControl>();
  luckyChestPivotTrans = SceneObject::Create("luckyChestPivotTrans", &Owner());
  luckyChestPivotTrans->SetLocalPosition({0, -2, 0});
  luckyChestPivotTrans->SetLocalEuler({0, 160, 0});
  Run(PreLoadChest());
  ExitLuckyChestPage();
}

/// One in each frame, so that the hangar opens without a pause.
Routine LuckyChestManager::PreLoadChest() {
  for (const int key : {2, 4, 6}) {
    Load(key);
    co_await EndOfFrame;
  }
}

void LuckyChestManager::Load(int key) {
  if (luckyChestPool.contains(key)) return;
  const auto chest = Instantiate(Loader::PrefabLoader("chest", GetLuckyChestPrefabName(key)), luckyChestPivotTrans);
  if (!chest) return;
  luckyChestPool[key] = chest;
  constexpr float kAbove = 20;
  chest->SetLocalPosition({0, kAbove, 0});
  Hide(chest);
}

/// On a layer that the chests' camera does not see.
void LuckyChestManager::Hide(const Ref<SceneObject>& chest) { UITools::SetLayer(chest, FindLayer("GUI")); }

Ref<SceneObject> LuckyChestManager::CurrentChest() const { return ::Find(luckyChestPool, currentChestId); }
Ref<LuckyChestTween> LuckyChestManager::CurrentChestTween() const {
  const auto chest = CurrentChest();
  return chest ? chest->Get<LuckyChestTween>() : nullptr;
}
bool LuckyChestManager::IsFalling() const {
  const auto tween = CurrentChestTween();
  return tween && tween->fallSequence.IsPlaying();
}
bool LuckyChestManager::IsOpening() const {
  const auto tween = CurrentChestTween();
  return tween && tween->openSequence.IsPlaying();
}

// ---------------------------------------------------------------- coming and going

void LuckyChestManager::EnterLuckyChestPage() {
  PageHepler::ActiveCamera3D(false);
  if (FogParamsController::Exist()) FogParamsController::Inst()->SetChest();
  if (luckyCam) luckyCam->Owner().SetActive(true);
  if (vc) vc->SetEnabled(true);
  IsInLucky = true;
}
void LuckyChestManager::ExitLuckyChestPage() {
  PageHepler::ActiveCamera3D(true);
  if (luckyCam) luckyCam->Owner().SetActive(false);
  if (vc) vc->SetEnabled(false);
  if (FogParamsController::Exist()) FogParamsController::Inst()->SetJK();
  IsInLucky = false;
}
void LuckyChestManager::ShowLuckyChestPage() {
  const auto page = FindPage<TarnGUI::LuckyChestPage>();
  if (page && page->Shown && page->HideGameObject) page->OnShowReward(false);
}

// ---------------------------------------------------------------- what chests do

void LuckyChestManager::FocusLuckyChest(int chestId, bool focusing) {
  if (vc) vc->SetEnabled(true);
  const int key = KeyOf(chestId);
  const auto chest = ::Find(luckyChestPool, key);
  if (!chest) return;
  const bool isOther = key != currentChestId;
  if (const auto last = CurrentChestTween(); last && isOther) {
    last->RewindAll();
    Hide(CurrentChest());
  }
  const bool stands = std::exchange(DontPlayFall, false);
  if (focusing && vc) vc->ResetToFocusedPosAndRotImmediatly();
  if (stands && !isOther) return;

  currentChestId = key;
  UITools::SetLayer(chest, FindLayer("LuckyChest"));
  if (stands) {
    chest->SetLocalPosition(fall.To);
  } else if (const auto tween = CurrentChestTween()) {
    tween->PlayFall();
    UnitsAudioHelper::PlayeUIClip("LuckyChestDown");
  }
}

void LuckyChestManager::PlayOpenChestAnim() {
  if (const auto tween = CurrentChestTween()) {
    tween->PlayOpen();
    UnitsAudioHelper::PlayeUIClip("OpenLuckyChest");
  }
  if (CamTween) CamTween->PlayPush();
}
void LuckyChestManager::ShakeCamera() {
  if (CamTween) CamTween->PlayShake();
}
