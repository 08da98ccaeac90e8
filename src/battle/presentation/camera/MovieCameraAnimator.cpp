#include "battle/presentation/camera/MovieCameraAnimator.h"

#include <algorithm>
#include <array>

#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/DramaAnimationClipMgr.h"
#include "battle/presentation/camera/FadeControl.h"
#include "core/events/Messenger.h"
#include "engine/asset/Resources.h"
#include "engine/render/Camera.h"
#include "engine/tween/ClipPlayer.h"

Ref<MovieCameraAnimator> MovieCameraAnimator::Inst() {
  if (!_inst) SceneObject::Create("MovieCameraAnimator")->Add<MovieCameraAnimator>();  // its `Awake` sets `_inst`
  return _inst.Get();
}
void MovieCameraAnimator::Awake() {
  _inst = this;
  _animation = &Owner().Add<ClipPlayer>();
  _animation->AutoPlay = false;
  _actor = SceneObject::Create("Actor", &Owner());
}
void MovieCameraAnimator::OnDestroy() { _inst = nullptr; }

// ---------------------------------------------------------------- the queue

Ref<Clip> MovieCameraAnimator::GetAnimationClip(const std::string& name) {
  return Resources::Load<Clip>("Animation/Drama/" + name);
}
void MovieCameraAnimator::PrepareAnimQueue(const std::vector<std::string>& names) {
  clipQueue.assign(names.begin(), names.end());
}
bool MovieCameraAnimator::HasNext() const { return !clipQueue.empty() && GetAnimationClip(clipQueue.front()); }
bool MovieCameraAnimator::IsPlaying() const { return _animation->IsPlaying(); }
void MovieCameraAnimator::Stop() {
  clipQueue.clear();
  StopAllTasks();
  _animation->Stop();
  ReturnCamera();
}

// ---------------------------------------------------------------- a film

void MovieCameraAnimator::PlayNext(const Ref<SceneObject>& bind) {
  if (clipQueue.empty() || !CameraManager::Exist()) return;
  const std::string name = clipQueue.front();
  clipQueue.pop_front();
  const auto clip = GetAnimationClip(name);
  if (!clip) return Log::Warning(name + " is not config ");
  _film = DramaAnimationClipMgr::Inst()->GetDramaAnimClipAttr(name);
  bindTrans = bind;
  Owner().SetPosition(bind ? bind->Position() : glm::vec3(0));
  Owner().SetRotation(bind ? bind->Rotation() : glm::quat(1, 0, 0, 0));

  StopAllTasks();
  const auto cameras = CameraManager::Inst();
  SceneObject& camera = cameras->movieCamera->Owner();
  camera.SetParent(_actor);
  camera.SetLocalPosition(glm::vec3(0));
  camera.SetLocalRotation({1, 0, 0, 0});
  _hasCamera = true;
  if (BattleManager::Exist()) BattleManager::Inst()->IsInMovie = true;
  cameras->ShowMovieCamera(true);
  _animation->Default = clip;
  _animation->Play();
  _animation->Sample();
  Run(WaitAnimFinish());
}

void MovieCameraAnimator::Tell(DramaAnimEvtType evt) const {
  if (FadeControl::Exist()) {
    if (evt == DramaAnimEvtType::StartFadein) FadeControl::Inst()->Fadein(_film->fadeinSustain);
    if (evt == DramaAnimEvtType::StartFadeout) FadeControl::Inst()->Fadeout(_film->fadoutSustain);
  }
  Messenger::Broadcast("DramaAnimEvt", evt, MessengerMode::DontRequireListener);
}

Routine MovieCameraAnimator::WaitAnimFinish() {
  struct Moment {
    float Time;
    DramaAnimEvtType Event;
  };
  std::array moments{Moment{_film->startFadein, DramaAnimEvtType::StartFadein},
                     Moment{_film->startFadein + _film->fadeinSustain, DramaAnimEvtType::FinishFadein},
                     Moment{_film->startDisplayMsg, DramaAnimEvtType::StartDisplayMsg},
                     Moment{_film->startFadeout, DramaAnimEvtType::StartFadeout},
                     Moment{_film->startFadeout + _film->fadoutSustain, DramaAnimEvtType::FinishFadeout}};
  std::ranges::stable_sort(moments, {}, &Moment::Time);
  size_t next = 0;
  while (IsPlaying()) {
    const float time = _animation->Progress * _animation->Length();
    while (next < moments.size() && moments[next].Time <= time) Tell(moments[next++].Event);
    co_await NextFrame;
  }
  FinishClip();
}

void MovieCameraAnimator::Skip() {
  StopAllTasks();
  Run(WaitSkipFinish());
}
Routine MovieCameraAnimator::WaitSkipFinish() {
  Tell(DramaAnimEvtType::StartFadeout);
  co_await Seconds(_film->fadoutSustain);
  Tell(DramaAnimEvtType::FinishFadeout);
  co_await NextFrame;
  _animation->Stop();
  FinishClip();
}

void MovieCameraAnimator::FinishClip() {
  if (!HasNext()) ReturnCamera();  // a next film without a clip is never played
  Messenger::Broadcast("MovieCameraAnimFinishClip", MessengerMode::DontRequireListener);
}
/// After the battle's end, the result page has the screen.
void MovieCameraAnimator::ReturnCamera() {
  if (!std::exchange(_hasCamera, false)) return;
  if (CameraManager::Exist()) CameraManager::Inst()->UnShowMovieCamera(!BattleManager::IsGameOver());
  if (BattleManager::Exist()) BattleManager::Inst()->IsInMovie = false;
  if (FadeControl::Exist()) FadeControl::Inst()->Fadein(1);
}

void MovieCameraAnimator::Update() {
  if (IsPlaying() && bindTrans) Owner().SetPosition(bindTrans->Position());
}
