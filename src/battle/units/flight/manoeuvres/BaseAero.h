#pragma once
#include "battle/units/flight/manoeuvres/AerobaticType.h"

class AeroController;
class FlyController;

/// Base of the manoeuvres. Each sets the pose from the share of its time that has passed, so it looks the same at every
/// frame rate.
class BaseAero {
 public:
  virtual ~BaseAero() = default;
  void Init(FlyController& controller, AeroController& aeroController);

  virtual void Prepare() = 0;
  /// One frame, as long as it runs, also of its last part.
  virtual void Update() = 0;
  /// Called when the manoeuvre is over, or when another one begins.
  virtual void ResetEnd(bool normalEnd);

 protected:
  /// Gives how long the main phase takes: `otherwise` where `totalTime` is no duration.
  float Begin(float totalTime, float otherwise);
  bool IsMainPhase() const { return _passedTime < _totalTime; }
  /// Lets a frame pass, and gives the share that is over.
  float Pass();
  /// Seconds of that frame after the end of the main phase.
  float Rest() const { return _rest; }
  /// Tells the trails to end their part in the manoeuvre.
  static void SendMsgEndingForTrail(AerobaticType type, float endingLeftTime);

  FlyController* controller = nullptr;
  AeroController* aeroController = nullptr;

 private:
  float _passedTime = 0, _totalTime = 0, _rest = 0;
};
