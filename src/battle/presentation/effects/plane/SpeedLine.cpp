#include "battle/presentation/effects/plane/SpeedLine.h"

#include <algorithm>

#include "battle/presentation/effects/plane/SpeedLineParams.h"
#include "battle/units/flight/FrameShare.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/render/effects/SpriteRenderer.h"

void SpeedLine::Awake() { _euler = Owner().LocalEuler(); }

void SpeedLine::SetParams(const Ref<SpeedLineParams>& params) {
  _params = params;
  Color = params->LineColor;
  AlphaRadio = Random::Range(params->AlphaRadioMin, params->AlphaRadioMax);
}
void SpeedLine::SetColor(::Color color) {
  if (!_renderer) _renderer = Get<SpriteRenderer>();  // a line wakes with its first flight, but may be coloured before
  _renderer->Color = color;
}

void SpeedLine::BeginMove() {
  constexpr float kSpread = 45;
  glm::vec3 place = Random::OnSphere() * _params->Gene * kSpread;
  const auto free = static_cast<float>(_params->Width);
  if (std::abs(place.x) < free && std::abs(place.y) < free) {
    place.x = Random::Range(_params->BeginPosXMin, _params->BeginPosXMax);
    if (Random::Range(0.f, 1.f) > 0.5f) place.x = -place.x;
  }
  place.z = Random::Range(_params->BeginPosZMin, _params->BeginPosZMax);
  Owner().SetLocalPosition(place);
  Color.a = 0;
  moveTime = _params->MoveTime;
  currentMoveTime = 0;
}

void SpeedLine::Update() {
  if (!_params) return;
  const glm::vec3 place = Owner().LocalPosition();
  Owner().SetLocalEuler({Angle({place.x, 0, 0}, {place.x, place.y, 0}), _euler.y, _euler.z});
  if (currentMoveTime < moveTime) {
    // Every sixtieth of a second the line brightens, and loses a share of its brightness.
    const float lost = std::max(1 - AlphaRadio, 0.01f);
    const float brightest = static_cast<float>(_params->ColorGene) / 60 * (1 - lost) / lost;
    Color.a = std::min(std::lerp(Color.a, brightest, FrameShare(lost)), 1.f);
    SetColor(Color);
    currentMoveTime += Clock::Frame();
    Owner().SetPosition(Owner().Position() + Owner().Right() * (static_cast<float>(_params->Speed) * Clock::Frame()));
  } else if (IsActive) {
    BeginMove();
  } else {
    Owner().SetActive(false);
  }
}
