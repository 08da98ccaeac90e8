#pragma once
#include "engine/object/Routine.h"
#include "engine/object/SceneObject.h"

/// A finger taps the middle of an object of the interface, as a player would: what lies above it gets the tap.
///   wait(Tap(FindObject("Canvas/UIParent/ConfirmPage/Panel/Btn_Close")))
TaskHandle Tap(const Ref<SceneObject>& object);
