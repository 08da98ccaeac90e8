#pragma once
#include "ui/binding/UIControlBindings.h"

/// For what works as long as its button is held: who has held that since before a fall, a film or a pause means it,
/// too.
class HoldBinding : public UIBinding::UIPressBinding {
 public:
  bool TakesHeld() const override;
};
