#include "battle/presentation/texts/InGameLabelItem.h"

#include "battle/flow/BattleContext.h"
#include "config/modes/GameMode.h"
#include "engine/object/Clock.h"
#include "text/LanguageManager.h"

namespace TarnGUI {

void InGameLabelItem::ShowText(float fadeInTime, float fadeOutTime, float showTime, const std::string& val,
                               float initScale, const std::string& subVal) {
  StopAllTasks();
  if (!Owner().Active()) return;  // news that come after the battle's end
  Run(ShowText_IEnum(fadeInTime, fadeOutTime, showTime, val, initScale, subVal));
}
void InGameLabelItem::ShowText(float fadeInTime, float fadeOutTime, float showTime, const std::string& val,
                               const std::string& subVal) {
  constexpr float kFarAway = 3;
  ShowText(fadeInTime, fadeOutTime, showTime, val, kFarAway, subVal);
}
void InGameLabelItem::DismissText() {
  StopAllTasks();
  _stays = false;
  if (Owner().Active()) Run(FadeOut(1));
}

bool InGameLabelItem::Stays() const { return _stays; }

void InGameLabelItem::SetBossTalk() {
  const bool isBoss = BattleContext::GameMode == GameMode::BOSS;
  BossTalk = isBoss ? LanguageManager::GetValue("BossTalk_" + std::to_string(BattleContext::MissionIndex)) : "";
}

Routine InGameLabelItem::ShowText_IEnum(float fadeInTime, float fadeOutTime, float showTime, std::string val,
                                        float initScale, std::string subVal) {
  VisibleHint = _stays = true;
  Alpha = 0;
  Hint = val;
  SubHint = subVal;
  SetBossTalk();
  Owner().SetLocalScale(glm::vec3(initScale));

  const double start = Clock::Real();
  for (double passed = 0; passed <= fadeInTime && fadeInTime > 0; passed = Clock::Real() - start) {
    const float share = Eased(easeTypeFadein, static_cast<float>(passed) / fadeInTime);
    Alpha = share;
    Owner().SetLocalScale(glm::vec3(glm::mix(initScale, 1.f, share)));
    co_await NextFrame;
  }
  Alpha = 1;
  Owner().SetLocalScale(glm::vec3(1));
  co_await RealSeconds(showTime);
  _stays = false;
  co_await FadeOut(fadeOutTime);
  VisibleHint = false;
}

Routine InGameLabelItem::FadeOut(float fadeOutTime) {
  const double start = Clock::Real();
  const float from = Alpha;
  Owner().SetLocalScale(glm::vec3(1));
  for (double passed = 0; passed < fadeOutTime; passed = Clock::Real() - start) {
    Alpha = from * (1 - Eased(easeTypeFadeout, static_cast<float>(passed) / fadeOutTime));
    co_await NextFrame;
  }
  Alpha = 0;
}

}  // namespace TarnGUI
