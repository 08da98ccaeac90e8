#pragma once
#include <glm/vec2.hpp>

#include "engine/object/SceneObject.h"

class Camera;
struct KeyStroke;

/// What a finger or the mouse does. Handlers may change it: those that follow see that.
struct PointerEvent {
  int Finger = 0;
  /// In pixels, from the bottom left.
  glm::vec2 Position{0};
  glm::vec2 PressPosition{0};
  /// Since the last frame.
  glm::vec2 Movement{0};
  /// The press has become a drag.
  bool Moving = false;
  /// Whether the release may click.
  bool Clicks = true;
  /// A key or a controller plays the finger.
  bool OfKeys = false;
  /// The camera that shows what was pressed.
  Ref<::Camera> Camera;
  /// The graphic's object that was pressed.
  Ref<SceneObject> Target;

  /// The position in an object's own space, as its box measures.
  glm::vec2 In(const SceneObject& object) const;
};

// Components that answer to such events. The nearest object at or above the touched graphic that has a handler gets the
// event, in all its handlers.

class PressHandler {
 public:
  virtual ~PressHandler() = default;
  virtual void Press(PointerEvent& event) = 0;
  /// Follows each press: when the finger goes up, begins to drag, or the object is hidden.
  virtual void Release(PointerEvent& event) = 0;
  /// Whether this takes a finger that came down here before there was anything to press.
  virtual bool TakesHeld(const PointerEvent&) const { return false; }
};

class ClickHandler {
 public:
  virtual ~ClickHandler() = default;
  /// The finger went up where it had gone down.
  virtual void Click(PointerEvent& event) = 0;
};

class DragHandler {
 public:
  virtual ~DragHandler() = default;
  /// A finger went down at or below it, and may come to drag it.
  virtual void OnTouch(PointerEvent&) {}
  /// Whether there is anything to drag. Else the finger may tremble, and still click.
  virtual bool CanDrag() const { return true; }
  /// Whether a drag that begins so is meant for it. Else the next one above gets it, if any wants it.
  virtual bool WantsDrag(const PointerEvent&) { return true; }
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent& event) = 0;
  virtual void OnEndDrag(PointerEvent&) {}
};

class KeyHandler {
 public:
  virtual ~KeyHandler() = default;
  /// A key or text for the selected object or one below. False leaves it to the next one above.
  virtual bool TakeKey(const KeyStroke& stroke) = 0;
};
