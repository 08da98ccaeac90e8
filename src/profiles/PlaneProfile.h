#pragma once
#include "engine/type/Object.h"

/// The planes that the player owns, and those that he has chosen for the modes.
class PlaneProfile : public Object {
 public:
  static constexpr int BASE_PLANE = 101;  // everybody owns it

  bool ContainsPlane(int planeId) const;

  // Only planes that the player owns are taken.
  void SetCurrentPlane(int planeId);
  void SetPlane1(int planeId);
  void SetPlane2(int planeId);
  void SetPlane3(int planeId);
  void SetPracticePlane1(int planeId);
  void SetPracticePlane2(int planeId);
  void SetPracticePlane3(int planeId);
  void SetExercisePlane(int planeId);
  void SetFreeFlyPlane(int planeId);
};
