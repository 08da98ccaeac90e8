#include "profiles/PlaneProfile.h"

#include "engine/type/Log.h"

bool PlaneProfile::ContainsPlane(int) const { return NotBuilt("PlaneProfile.ContainsPlane"); }
void PlaneProfile::SetCurrentPlane(int) { NotBuilt("PlaneProfile.SetCurrentPlane"); }
void PlaneProfile::SetPlane1(int) { NotBuilt("PlaneProfile.SetPlane1"); }
void PlaneProfile::SetPlane2(int) { NotBuilt("PlaneProfile.SetPlane2"); }
void PlaneProfile::SetPlane3(int) { NotBuilt("PlaneProfile.SetPlane3"); }
void PlaneProfile::SetPracticePlane1(int) { NotBuilt("PlaneProfile.SetPracticePlane1"); }
void PlaneProfile::SetPracticePlane2(int) { NotBuilt("PlaneProfile.SetPracticePlane2"); }
void PlaneProfile::SetPracticePlane3(int) { NotBuilt("PlaneProfile.SetPracticePlane3"); }
void PlaneProfile::SetExercisePlane(int) { NotBuilt("PlaneProfile.SetExercisePlane"); }
void PlaneProfile::SetFreeFlyPlane(int) { NotBuilt("PlaneProfile.SetFreeFlyPlane"); }
