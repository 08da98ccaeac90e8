#include "battle/presentation/effects/hits/MissileDamageEffect.h"

#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/ui/graphics/Graphic.h"

void MissileDamageEffect::Validate() { Image = Get<Graphic>(); }
void MissileDamageEffect::Start() { SetSpriteEnabled(false); }
void MissileDamageEffect::OnEnable() { Messenger::AddListener("NewLife", WhileEnabled(&MissileDamageEffect::End)); }
void MissileDamageEffect::OnDisable() { End(); }

void MissileDamageEffect::End() {
  StopAllTasks();
  SetSpriteAlpha(0);
  SetSpriteEnabled(false);
}

void MissileDamageEffect::SetSpriteEnabled(bool enabled) {
  if (Image) Image->SetEnabled(enabled);
}
void MissileDamageEffect::SetSpriteAlpha(float alpha) {
  if (Image) Image->SetAlpha(alpha);
}

void MissileDamageEffect::Enable() {
  if (!Owner().Active()) return;
  StopAllTasks();
  Run(Flash());
}
Routine MissileDamageEffect::Flash() {
  constexpr double kRise = 0.2, kFall = 3;  // seconds
  SetSpriteEnabled(true);
  double start = Clock::Real();
  const auto passed = [&start] { return Clock::Real() - start; };
  while (passed() < kRise) {
    SetSpriteAlpha(static_cast<float>(passed() / kRise));
    co_await NextFrame;
  }
  SetSpriteAlpha(1);
  start = Clock::Real();
  while (passed() < kFall) {
    co_await NextFrame;
    SetSpriteAlpha(static_cast<float>(std::max(0.0, 1 - passed() / kFall)));
  }
  SetSpriteAlpha(0);
  SetSpriteEnabled(false);
}
