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
  /// It is over, or another one begins.
  virtual void ResetEnd(bool normalEnd);

 protected:
  /// Gives how long the main phase takes: `otherwise` where `totalTime` is no duration.
  float Begin(float totalTime, float otherwise);
  bool IsMainPhase() const { return _passedTime < _totalTime; }
  /// Lets a frame pass, and gives the share that is over.
  float Pass();
  /// Seconds of that frame behind the end of the main phase.
  float Rest() const { return _rest; }
  /// Trails end their part in it.
  static void SendMsgEndingForTrail(AerobaticType type, float endingLeftTime);

  FlyController* controller = nullptr;
  AeroController* aeroController = nullptr;

 private:
  float _passedTime = 0, _totalTime = 0, _rest = 0;
};
