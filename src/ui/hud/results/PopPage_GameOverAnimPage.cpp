#include "ui/hud/results/PopPage_GameOverAnimPage.h"

#include "engine/tween/Animate.h"
#include "text/LanguageManager.h"

namespace TarnGUI {

void PopPage_GameOverAnimPage::OnBringIn() {
  Hint = LanguageManager::GetValue(Param.Has("txt") ? Param["txt"].Text() : "");
  FadeIn();
}
void PopPage_GameOverAnimPage::OnTapClose() {
  StopAllTasks();
  Run(HideAfterTween());
}

void PopPage_GameOverAnimPage::FadeIn() { Fade(0, scale, 1, 1, fadeInTime, fadeInEase); }
void PopPage_GameOverAnimPage::FadeOut() { Fade(1, 1, 0, scale, fadeOutTime, fadeOutEase); }
void PopPage_GameOverAnimPage::Fade(float fromAlpha, float fromScale, float toAlpha, float toScale, float seconds,
                                    Ease ease) {
  if (!fadeGroup) return;
  _alpha.Kill();
  _size.Kill();
  const Ref<SceneObject> object = &fadeGroup->Owner();
  fadeGroup->Alpha = fromAlpha;
  object->SetLocalScale(glm::vec3(fromScale));
  _alpha = AlphaTo(fadeGroup, toAlpha, seconds).Ease(ease).RealTime();
  _size = ScaleTo(object, glm::vec3(toScale), seconds).Ease(ease).RealTime();
}

Routine PopPage_GameOverAnimPage::HideAfterTween() {
  FadeOut();
  co_await RealSeconds(fadeOutTime);
  Hide();
}

}  // namespace TarnGUI
