#include "battle/flow/missions/BossAnimation.h"

#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/FadeControl.h"
#include "engine/asset/Resources.h"
#include "engine/object/Random.h"
#include "engine/render/Camera.h"
#include "engine/tween/ClipPlayer.h"

void BossAnimation::Awake() {
  const auto clips = Resources::LoadAll<Clip>("Animation/BossMoveIn");
  modelTF = Owner().Find("Model");
  if (clips.empty() || !modelTF || !CameraManager::Exist() || !BattleManager::Exist()) return SetEnabled(false);
  const auto cameras = CameraManager::Inst();
  cameras->movieCamera->Owner().SetParent(&Owner());  // the clip moves it, too
  BattleManager::Inst()->IsInMovie = true;
  cameras->ShowMovieCamera(true);
  if (FadeControl::Exist()) FadeControl::Inst()->ToTransparent();

  anim = &Owner().Add<ClipPlayer>();
  anim->AutoPlay = false;
  anim->Clips = clips;
  anim->Default = clips[Random::Range(0, static_cast<int>(clips.size()))];
  anim->Play();
  anim->Sample();
}
void BossAnimation::Update() {
  if (!anim->IsPlaying()) SetEnabled(false);
}

/// This also happens when the boss is shot down, or when the battle ends: then the result is already on the screen.
void BossAnimation::OnDisable() {
  if (!anim) return;
  anim->Stop();
  anim = nullptr;
  if (CameraManager::Exist()) CameraManager::Inst()->UnShowMovieCamera(!BattleManager::IsGameOver());
  if (BattleManager::Exist()) BattleManager::Inst()->IsInMovie = false;
  if (FadeControl::Exist() && !BattleManager::IsGameOver()) FadeControl::Inst()->ToTransparent();
  if (!modelTF) return;
  modelTF->SetLocalPosition({0, 0, 0});
  modelTF->SetLocalRotation({1, 0, 0, 0});
}
