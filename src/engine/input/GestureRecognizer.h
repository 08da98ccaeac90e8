#pragma once
#include <map>
#include <string>

#include "engine/input/FingerList.h"
#include "engine/object/Component.h"

enum class RecognitionState : uint8_t { InProgress, Recognized, Failed };
/// When a finger whose gesture has ended may begin the next one.
enum class GestureReset : uint8_t { WhenLifted, AtOnce };

/// What a recogniser follows: a gesture of one finger. The same finger uses it again for its next gesture.
class DiscreteGesture : public Object {
 public:
  /// In pixels, from the bottom left.
  glm::vec2 StartPosition{0};
  glm::vec2 Position{0};
  /// Seconds of real time since it began.
  float ElapsedTime = 0;
};

/// Follows each finger that comes down, and calls a method when the finger has drawn a certain gesture. This happens
/// before all updates. Derive from `DiscreteRecognizer`.
///
/// Other fingers count for a gesture only when they come down meanwhile on free screen. So a thumb on the stick or on a
/// button never spoils what the other hand draws.
class GestureRecognizer : public Component {
 public:
  int RequiredFingerCount = 1;
  GestureReset Reset = GestureReset::WhenLifted;
  /// The method that gets the gesture, in every component of the target that has one. Empty is the default of the
  /// class.
  std::string EventMessageName;
  /// None is the recogniser's own object.
  Ref<SceneObject> EventMessageTarget;

  virtual std::string GetDefaultEventMessageName() const = 0;

  void OnEnable() override;
  void OnDisable() override;

  /// Called once a frame.
  static void UpdateAll();

 protected:
  static float CentimetresToPixels(float centimetres);

 private:
  enum class State : uint8_t { Ready, InProgress, Over };
  struct Finger {
    Ref<DiscreteGesture> Gesture;
    State Now = State::Over;
    double Since = 0;
    glm::vec2 StartPosition{0};
    std::vector<int> Others;  // other fingers that count for its gesture
  };

  virtual Ref<DiscreteGesture> MakeGesture() const = 0;
  virtual bool MayBegin(DiscreteGesture& gesture, const FingerList& touches) = 0;
  virtual void Begin(DiscreteGesture& gesture, const FingerList& touches) = 0;
  virtual RecognitionState Recognize(DiscreteGesture& gesture, const FingerList& touches) = 0;

  void Follow();
  void Ask(Finger& finger, const FingerList& touches);
  void Tell(const Ref<DiscreteGesture>& gesture);
  FingerList TouchesOf(int id, const Finger& finger) const;

  std::map<int, Finger> _fingers;
};
