#include "ui/activities/tasks/PopPage_Achieve.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/tween/ClipPlayer.h"
#include "engine/ui/graphics/Graphic.h"

namespace TarnGUI {

void PopPage_Achieve::OnBringIn() {
  HideStars();
  if (!Param.Has("info")) return HideOnceOpen();
  Owner().SetSiblingIndex(INT_MAX);
  Run(ShowAll(Param["info"].As<Ref<AchievementNews>>()));
}
void PopPage_Achieve::OnDismiss() {
  StopAllTasks();
  Param.Clear();
}

void PopPage_Achieve::HideStars() {
  for (const auto& star : starAnims) star->Get<Graphic>()->SetEnabled(false);
}

Routine PopPage_Achieve::ShowAll(Ref<AchievementNews> news) {
  while (!news->Waiting.empty()) {
    Achi = news->Waiting.front().name;
    UnitsAudioHelper::PlayeUIClip("Achievement");
    co_await Slide(bringCurve, 0);
    co_await ShowStars(news->Waiting.front().toStar);
    news->Waiting.pop_front();  // counts as seen, also if the scene ends before the banner has gone
    co_await Slide(dismissCurve, 1);
    HideStars();
  }
  HideOnceOpen();
}

Routine PopPage_Achieve::Slide(Ease ease, float delay) {
  const float target = -tweenTarget->AnchoredPosition->x;
  co_await AnchorTo(tweenTarget, 0, target, moveDuration).Ease(ease).Delay(delay).RealTime().Ended();
}

Routine PopPage_Achieve::ShowStars(int stars) {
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
}

}  // namespace TarnGUI
