#include "ui/hud/HoldBinding.h"

#include "battle/flow/BattleManager.h"

bool HoldBinding::IsHeldBy(const PointerEvent& event) const { return event.OfKeys || !Get<SwitchBinding>(); }
bool HoldBinding::TakesHeld(const PointerEvent& event) const {
  return IsHeldBy(event) && !BattleManager::IsMoviePlaying();
}

void HoldBinding::Press(PointerEvent& event) {
  if (IsHeldBy(event)) ApplyInputValue(++_fingers > 0);
}
void HoldBinding::Release(PointerEvent& event) {
  if (IsHeldBy(event)) ApplyInputValue(--_fingers > 0);
}

void SwitchBinding::Press(PointerEvent& event) {
  if (!event.OfKeys) UIPressBinding::Press(event);
}
