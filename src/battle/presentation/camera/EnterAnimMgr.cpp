#include "battle/presentation/camera/EnterAnimMgr.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "engine/render/Camera.h"
#include "engine/tween/ClipPlayer.h"

static void Rest(const Ref<SceneObject>& object, glm::vec3 position = glm::vec3(0)) {
  object->SetLocalPosition(position);
  object->SetLocalRotation({1, 0, 0, 0});
}
static void Hang(const Ref<SceneObject>& object, const Ref<SceneObject>& parent) {
  object->SetParent(parent);
  Rest(object);
}

// ---------------------------------------------------------------- what others ask

Ref<EnterAnimMgr> EnterAnimMgr::Inst() { return _inst.Get(); }
bool EnterAnimMgr::IsAnimPlaying() { return _inst && _inst->IsPlaying(); }
bool EnterAnimMgr::IsPlaying() const { return myAnimation && myAnimation->IsPlaying(); }
float EnterAnimMgr::PlayedTime() const { return static_cast<float>(Clock::Game() - begainPlayTime); }
int EnterAnimMgr::PlayerAnimClipsCount() const { return static_cast<int>(playerAnimClips.size()); }

void EnterAnimMgr::Awake() {
  _inst = this;
  myAnimation = &Owner().Add<ClipPlayer>();
  myAnimation->AutoPlay = false;
}
void EnterAnimMgr::OnDestroy() {
  if (_inst.Get() == this) _inst = nullptr;
}

// ---------------------------------------------------------------- an entry

void EnterAnimMgr::ResetHierarchy() {
  constexpr float kAhead = 200;  // the camera, until a clip moves it
  Rest(actorTrans);
  Rest(cameraTrans, {0, 0, kAhead});
  Rest(unitTrans);
}

void EnterAnimMgr::PlayPlayerBeginAnim(int clipIdx) {
  const auto player = BattleContext::Player;
  if (!player || !CameraManager::Exist()) return;
  if (animState == AnimState::Playing) FinishPlayerBeginAnim();
  Attach(player);
  if (playerAnimClips.empty()) return FinishPlayerBeginAnim();

  const bool exists = clipIdx >= 0 && clipIdx < PlayerAnimClipsCount();
  myAnimation->Default = playerAnimClips[exists ? clipIdx : 0];
  myAnimation->Play();
  myAnimation->Sample();
  begainPlayTime = Clock::Game();
  animState = AnimState::Playing;
  if (BattleManager::Exist()) BattleManager::Inst()->IsInMovie = true;
}
void EnterAnimMgr::PlayPlayerBeginAnimRandom() {
  if (!playerAnimClips.empty()) PlayPlayerBeginAnim(Random::Range(0, PlayerAnimClipsCount()));
}

void EnterAnimMgr::Attach(const Ref<SceneObject>& player) {
  ResetHierarchy();
  playerParent = player->Parent();
  Owner().SetPosition(player->Position());
  Owner().SetRotation(player->Rotation());
  Hang(player, unitTrans);
  _cameraOffset = player->Find("CameraOffset");
  if (_cameraOffset) Hang(_cameraOffset, cameraTrans);

  const auto cameras = CameraManager::Inst();
  const auto movie = cameras->movieCamera;
  nearClipPlaneBackup = movie->Near;
  movie->Near = CfgDataCollection::Get<AppCfgData>()->EnterAnimCameraNCP;
  cameraParent = movie->Owner().Parent();
  if (cameras->mainCamera) Hang(&movie->Owner(), &cameras->mainCamera->Owner());
  cameras->ShowMovieCamera(false);
}

void EnterAnimMgr::Update() {
  const auto player = BattleContext::Player;
  if (animState == AnimState::Playing && (!player || !player->Active())) FinishPlayerBeginAnim();  // shot down
}
/// Clips end between `Update` and `LateUpdate`.
void EnterAnimMgr::LateUpdate() {
  if (animState == AnimState::Playing && !IsPlaying()) FinishPlayerBeginAnim();
}

void EnterAnimMgr::FinishPlayerBeginAnim() {
  myAnimation->Stop();
  try {
    Detach();
  } catch (...) {
    Log::Error("结束相机动画,不得出现任何异常, IsInMovie 状态必须重置.");
    Log::CurrentException("The end of the plane's entry");
  }
  animState = AnimState::None;
  if (BattleManager::Exist()) BattleManager::Inst()->IsInMovie = false;
}

/// Plane and cameras stay where the clip has left them.
void EnterAnimMgr::Detach() {
  if (!CameraManager::Exist()) return;
  const auto cameras = CameraManager::Inst();
  cameras->movieCamera->Near = nearClipPlaneBackup;
  cameras->movieCamera->Owner().SetParent(cameraParent);
  if (const auto player = BattleContext::Player) {
    player->SetParent(playerParent);
    if (_cameraOffset) _cameraOffset->SetParent(player);
  }
  _cameraOffset = nullptr;
  cameras->UnShowMovieCamera(false);
}
