#pragma once
#include "battle/units/flight/controls/PresentSwipeGesture.h"
#include "engine/type/Func.h"

/// Stands with the recogniser of the battle's swipes, and passes them on to the page that is open.
class GestureEvents : public Component {
 public:
  static inline Event<const Ref<PresentSwipeGesture>&> OnPresentSwipeEvt;

  void OnPresentSwipe(const Ref<PresentSwipeGesture>& gesture);
};
