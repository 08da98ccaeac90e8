#include "ui/activities/tasks/PopPage_Achieve.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/tween/ClipPlayer.h"
#include "engine/ui/graphics/Graphic.h"

namespace TarnGUI {

void PopPage_Achieve::OnBringIn() {
  HideStars();
  if (!Param.Has("info")) return HideOnceOpen();
  Owner().SetSiblingIndex(INT_MAX);
  Run(ShowAll(Param["info"].As<std::vector<UnlockAchievementInfo>>()));
}
void PopPage_Achieve::OnDismiss() {
  StopAllTasks();
  Param.Clear();
}

void PopPage_Achieve::HideStars() {
  for (const auto& star : starAnims) star->Get<Graphic>()->SetEnabled(false);
}

Routine PopPage_Achieve::ShowAll(std::vector<UnlockAchievementInfo> news) {
  for (const UnlockAchievementInfo& info : news) {
    Achi = info.name;
    co_await ShowStars(info.toStar);
  }
  HideOnceOpen();
}

Routine PopPage_Achieve::ShowStars(int stars) {
  if (stars < 1 || !tweenTarget) co_return;
  UnitsAudioHelper::PlayeUIClip("Achievement");
  const float outside = tweenTarget->AnchoredPosition->x;
  co_await AnchorTo(tweenTarget, 0, -outside, moveDuration).Ease(bringCurve).RealTime().Ended();
  Ref<ClipPlayer> last;
  for (int i = 0; i < std::min<int>(stars, std::ssize(starAnims)); i++) {
    if (last) co_await RealSeconds(0.2f);
    last = starAnims[i];
    last->Owner().SetSiblingIndex(INT_MAX);
    last->Get<Graphic>()->SetEnabled(true);
    last->Play();
  }
  if (last) co_await Until([last] { return !last->IsPlaying(); });
  co_await RealSeconds(0.2f);
  co_await AnchorTo(tweenTarget, 0, outside, moveDuration).Ease(dismissCurve).Delay(1).RealTime().Ended();
  HideStars();
}

}  // namespace TarnGUI
