#pragma once
#include "engine/physics/Contact.h"

namespace Tarn {

/// A space in the landscape that no plane leaves in one piece.
class PlaneCrashTrigger : public Component, public ContactHandler {
 public:
  void OnContactBegin(const Contact& contact) override;
};

}  // namespace Tarn
