#pragma once
#include <vector>

#include "engine/object/Routine.h"
#include "engine/object/SceneObject.h"

/// A finger taps the middle of an object of the interface, as a player would: what lies above it gets the tap.
///   wait(Tap(FindObject("Canvas/UIParent/ConfirmPage/Panel/Btn_Close")))
TaskHandle Tap(const Ref<SceneObject>& object);
/// A finger goes from one place to another, in pixels from the bottom left, and lifts there.
TaskHandle Drag(glm::vec2 from, glm::vec2 to, float seconds);
/// The object of the interface that shows this text now; none when there is none.
Ref<SceneObject> FindText(const std::string& text);
/// The middle of an object of the interface, in pixels.
glm::vec2 MiddleOf(const Ref<SceneObject>& object);
/// Whether the object is `top` itself, or lies below it.
bool IsBelow(const SceneObject& object, const SceneObject& top);
/// What would take a tap on this object now; empty when that is the object itself, or what it belongs to.
std::string InWayOf(const Ref<SceneObject>& object);
/// All that would answer to a tap now, in the order of the interface.
std::vector<Ref<SceneObject>> InReach();
