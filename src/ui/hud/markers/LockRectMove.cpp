#include "ui/hud/markers/LockRectMove.h"

#include "config/CfgDataCollection.h"
#include "config/settings/AnimationCfgData.h"
#include "engine/object/Clock.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Image.h"

void LockRectMove::StartMove(float time) {
  if (_duration <= 0) _duration = time;
  const glm::vec2 size = Box::Of(Owner())->Size(), screen(Screen::Width(), Screen::Height());
  constexpr float kBeyond = 4;
  _startScale = kBeyond * (screen.x >= screen.y ? screen.x / size.x : screen.y / size.y);
  Owner().SetPosition({0, 0, Owner().Position().z});  // the middle of the screen
  _from = Owner().LocalPosition();
  _passed = 0;
  _isMoving = true;
  Show(0);
}

void LockRectMove::ResetToNormal() {
  if (std::exchange(_isMoving, false)) Show(1);
}

void LockRectMove::Update() {
  if (!_isMoving) return;
  _passed += Clock::Frame();
  _isMoving = _passed < _duration;
  Show(_isMoving ? _passed / _duration : 1);
}

void LockRectMove::Show(float share) {
  const auto& curves = *CfgDataCollection::Get<AnimationCfgData>();
  Owner().SetLocalPosition(glm::mix(_from, endAnchorPos, curves.LockRectEase_Move.At(share)));
  Owner().SetLocalScale(glm::vec3(glm::mix(_startScale, 1.f, curves.LockRectEase_Scale.At(share))));
  Owner().SetLocalEuler({0, 0, glm::mix(startEulerZ, 0.f, curves.LockRectEase_Rotate.At(share))});
  const auto image = Get<Image>();
  const Color color = image->Color;
  image->Color = Color{color.r, color.g, color.b, glm::mix(startAlpha, 1.f, curves.LockRectEase_Fade.At(share))};
}
