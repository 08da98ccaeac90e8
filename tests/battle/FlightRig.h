#pragma once
#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "tests/engine/object.h"

/// The player's plane, as far as flight needs it. Its place in the air is where the test puts it.
struct FlightRig : TestWorld {
  explicit FlightRig(int frameRate = 60);
  ~FlightRig();

  /// Flies on; the player steers so far to the right and up, each -1 to 1.
  void Fly(double seconds, glm::vec2 steering = {0, 0});
  /// How far camera and model are from where they are at rest, in units and degrees.
  float Unrest() const;

  Ref<SceneObject> Plane;
  Ref<FlyController> Control;
  Ref<AeroController> Aero;

 private:
  int _frameRate;
};
