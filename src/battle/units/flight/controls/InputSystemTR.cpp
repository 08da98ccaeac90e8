/*
 * Chooses between stick and tilt by the profile's `IsControlPad`, asked anew in each call, so a
 * change of the setting takes effect at once. `DoUpdate` refreshes only the chosen source, and
 * `GetInput` reads the stored value.
 */
#include "battle/units/flight/controls/InputSystemTR.h"

#include "battle/units/flight/controls/TouchJoyStick.h"
#include "engine/object/Scene.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

void InputSystemTR::SetParams(float sensitivity, glm::vec2 maxAcceleration, int inputSmoothCacheCnt) {
  inputAcceleration.sensitivity = sensitivity;
  inputAcceleration.maxAcceleration = maxAcceleration;
  // A count below 1 keeps the old one, because the smoothing divides by it.
  if (inputSmoothCacheCnt >= 1) inputAcceleration.inputSmoothCacheCnt = inputSmoothCacheCnt;
}

void InputSystemTR::SetNeutralVector() { inputAcceleration.SetNeutralVector(); }
void InputSystemTR::Reset() { inputAcceleration.ResetInput(); }

void InputSystemTR::DoUpdate() {
  const auto profile = ProfileMgr::LocalUserProfile();
  if (!profile->IsControlPad) return inputAcceleration.DoUpdate();
  // Looked for again in each update until the scene has one; until then the last input stays.
  if (!JoyStick) JoyStick = FindFirst<TouchJoyStick>();
  if (!JoyStick) return;
  const glm::vec2 stick = JoyStick->Output;
  // Swaps the stick's axes: pushed fully up, (0, 1) becomes (-1, 0) and raises the nose, or lowers
  // it with `IsRevertY`.
  _joystickInput = {profile->IsRevertY ? stick.y : -stick.y, stick.x};
}

glm::vec2 InputSystemTR::GetInput() const {
  return ProfileMgr::LocalUserProfile()->IsControlPad ? _joystickInput : inputAcceleration.currentAcceleration;
}
glm::vec2 InputSystemTR::GetMaxAcceleration() const { return inputAcceleration.maxAcceleration; }
