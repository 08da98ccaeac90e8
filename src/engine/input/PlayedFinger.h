#pragma once
#include "engine/object/Component.h"

/// Base of what lets keys and controllers play a finger, as the game knows fingers only. It comes down only where a
/// real one would reach the control, and never while a text is typed. It is cancelled when its control is hidden or
/// covered, the window loses the keys or the controller is pulled.
class PlayedFinger : public Component {
 public:
  PlayedFinger();

  void OnEnable() override;
  void OnDisable() override;

  /// Whether any of them is within reach that flies: then keys move no selection.
  static bool TakesKeys();
  /// Where one comes down on an object, in the world.
  static glm::vec3 MiddleOf(const SceneObject& object);
  /// The frame's turn, between reading the keys and the touches.
  static void PlayAll();

 protected:
  /// One frame, unless the finger was cancelled in it.
  virtual void Play() = 0;
  /// Rather than lead out of a page.
  virtual bool Flies() const { return true; }
  /// A real finger would get here.
  virtual bool IsWithinReach() const;

  bool IsDown() const { return _isDown; }
  void Press(glm::vec2 position);
  void Move(glm::vec2 position);
  void Lift();
  /// Of its own object, in pixels.
  glm::vec2 Middle() const;

 private:
  void Cancel();

  int64_t _finger;  // its number for `Input::FeedTouch`
  bool _isDown = false;
  glm::vec2 _position{0};
};
