#include "hangar/chests/LuckyCameraTween.h"

#include "engine/object/Maths.h"
#include "engine/tween/Animate.h"
#include "hangar/ViewControl.h"
#include "hangar/chests/LuckyChestManager.h"

bool LuckyCameraTween::IsShaking() const { return shakeTween.IsPlaying(); }
bool LuckyCameraTween::IsPushing() const { return pushTween.IsPlaying(); }
void LuckyCameraTween::UpdateLocalEuler(glm::vec3 angles) { Owner().SetLocalEuler(angles); }
void LuckyCameraTween::LetPlayerTurn(bool allowed) {
  if (vc) vc->SetEnabled(allowed);
}

void LuckyCameraTween::PlayShake() {
  pushTween.Kill();
  shakeTween.Kill(true);  // back to where it was before
  const glm::vec3 start = Owner().LocalEuler();
  LetPlayerTurn(false);
  shakeTween = Animate(this, start, start + shakeRange, shakeDuration,
                       Action<glm::vec3>(this, &LuckyCameraTween::UpdateLocalEuler))
                   .Ease(shakeEase)
                   .RealTime()
                   .OnComplete([this] { LetPlayerTurn(true); });
}

void LuckyCameraTween::PlayPush() {
  shakeTween.Kill(true);
  pushTween.Kill();
  if (vc) vc->ResetToFocusedPosAndRotImmediatly();
  LetPlayerTurn(false);
  pushTween =
      Animate(this, Owner().Position(), pushTo, pushDuration, Action<glm::vec3>(this, &LuckyCameraTween::Approach))
          .Ease(pushEase)
          .RealTime();
}
void LuckyCameraTween::Approach(glm::vec3 position) {
  Owner().SetPosition(position);
  if (!LuckyChestManager::Exist()) return;
  const glm::vec3 way = LuckyChestManager::Inst()->Owner().Position() - position;
  Owner().SetRotation(LookRotation(way));
}
