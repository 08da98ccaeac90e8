/*
 * Applies damage to the plane that a contact's object belongs to; contacts without an object or
 * such a parent do nothing.
 */
#include "battle/units/weapons/PlaneCrashTrigger.h"

#include "battle/units/weapons/FighterOnTrigger.h"

namespace Tarn {

void PlaneCrashTrigger::OnContactBegin(const Contact& contact) {
  const auto plane = contact.Object ? contact.Object->GetInParents<FighterOnTrigger>() : nullptr;
  if (plane) plane->ApplyDamage();
}

}  // namespace Tarn
