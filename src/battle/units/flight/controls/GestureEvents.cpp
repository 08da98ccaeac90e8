/*
 * Hands each swipe to the subscribers of the static event.
 */
#include "battle/units/flight/controls/GestureEvents.h"

void GestureEvents::OnPresentSwipe(const Ref<PresentSwipeGesture>& gesture) { OnPresentSwipeEvt(gesture); }
