/*
 * Flies a plane with its camera and no battle around it. The constructor wires a tree of empty
 * objects into the controllers before it starts them; `Fly` then runs them frame by frame, and
 * `Unrest` tells how far that tree is from its first pose.
 */
#include "tests/battle/FlightRig.h"

#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"

FlightRig::FlightRig(int frameRate) : Plane(SceneObject::Create("plane")), _frameRate(frameRate) {
  const auto add = [](const char* name, const Ref<SceneObject>& parent) { return SceneObject::Create(name, parent); };
  Control = &Plane->Add<FlyController>();
  Aero = &Plane->Add<AeroController>();
  Control->planeTrans = Plane;
  Control->modelTrans = add("model", Plane);
  Control->modelAeroTrans = add("manoeuvre", Control->modelTrans);
  Control->cameraParentTrans = add("rig", Plane);
  Control->cameraAeroTrans = add("layer", Control->cameraParentTrans);
  const auto place = add("place", Control->cameraAeroTrans);
  // The offset sits on this parent, so the camera itself rests at local zero, as `Unrest` expects.
  place->SetLocalPosition({0, 6, -25});
  Control->cameraTrans = add("camera", place);
  Control->DoStart(*Aero);
  Plane->SetPosition({0, 1500, 0});
}
FlightRig::~FlightRig() {
  Input::FeedLeftStick({0, 0});
  DestroyNow(Control->cameraParentTrans);  // it may have left the plane
}

void FlightRig::Fly(double seconds, glm::vec2 steering) {
  Input::FeedLeftStick(steering);
  // Rounds to whole frames: half a second at 60 frames is 30 steps.
  for (int i = 0; i < std::lround(seconds * _frameRate); i++) {
    Frame::Step(1.0 / _frameRate);
    Control->DoUpdate();
    Aero->DoUpdate();
  }
}

float FlightRig::Unrest() const {
  // A camera rig that has left the plane counts as 1000, whatever its pose.
  float most = Control->cameraParentTrans->Parent() == Plane ? 0 : 1000;
  for (const auto& object :
       {Control->modelAeroTrans, Control->cameraParentTrans, Control->cameraAeroTrans, Control->cameraTrans}) {
    most = std::max({most, glm::length(object->LocalPosition()), Angle(object->LocalRotation(), {1, 0, 0, 0})});
  }
  return most;
}
