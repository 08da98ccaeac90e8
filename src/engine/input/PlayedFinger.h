#pragma once
#include "engine/object/Component.h"

/// Base of the components by which keys and controllers play a finger, as the game knows fingers only. The finger comes
/// down only where a real one would reach the control, and never while a text is typed. It is cancelled when its
/// control is hidden or covered, the window loses the keyboard or the controller is pulled.
class PlayedFinger : public Component {
 public:
  PlayedFinger();

  void OnEnable() override;
  void OnDisable() override;

  /// Whether a control that flies the plane is within reach of such a finger: keys don't move the selection then.
  static bool TakesKeys();
  /// Where such a finger comes down on an object, in the world.
  static glm::vec3 MiddleOf(const SceneObject& object);
  /// Called once a frame, between reading the keys and the touches.
  static void PlayAll();

 protected:
  /// Called in each frame, also when the finger has just been cancelled.
  virtual void Play() = 0;
  /// Whether the control flies the plane, rather than leading out of a page.
  virtual bool Flies() const { return true; }
  /// Whether a real finger would reach the control now.
  virtual bool IsWithinReach() const;

  bool IsDown() const { return _isDown; }
  void Press(glm::vec2 position);
  void Move(glm::vec2 position);
  void Lift();
  /// The middle of its own object, in pixels.
  glm::vec2 Middle() const;

 private:
  void Cancel();

  int64_t _finger;  // its number for `Input::FeedTouch`
  bool _isDown = false;
  glm::vec2 _position{0};
};
