#include "battle/presentation/effects/plane/SonicBoom.h"

#include <algorithm>

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/ShakeType.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "engine/render/Renderer.h"

void SonicBoom::SetSubsidiary(bool isSubsidiary) { this->isSubsidiary = isSubsidiary; }

void SonicBoom::Validate() { renderer = Owner().GetInChildren<Renderer>(true); }
void SonicBoom::Start() {
  if (!IsDisplaying) Owner().SetActive(false);
}
void SonicBoom::OnEnable() { Messenger::AddListener("GameOver", WhileEnabled(&SonicBoom::StopEffect)); }

void SonicBoom::MakeEffect() {
  if (IsDisplaying || !renderer) return;
  IsDisplaying = true;
  effectStartTime = Clock::Game();
  Owner().SetActive(true);
  color = renderer->OwnMaterial()->Color("_TintColor");
  SetAlpha(0);
  Owner().SetLocalScale(glm::vec3(0.5f));
  if (isSubsidiary) return;
  Messenger::Broadcast("ShakeCameraBegin", ShakeType::ShakeBySonicBoom, MessengerMode::DontRequireListener);
  UnitsAudioHelper::PlayeUIClip("SonicBoom");
}
void SonicBoom::StopEffect() {
  if (!IsDisplaying) return;
  IsDisplaying = false;
  SetAlpha(color.a);
  Owner().SetActive(false);
}

void SonicBoom::SetAlpha(float alpha) {
  static const int tint = ShaderValues::Id("_TintColor");
  renderer->Material->Set(tint, Color{color.r, color.g, color.b, alpha});
}

void SonicBoom::Update() {
  if (!IsDisplaying) return;
  constexpr float kOpening = 0.1f, kFading = 0.8f, kEnd = 1;
  const auto time = static_cast<float>(Clock::Game() - effectStartTime);
  const glm::vec3 euler = Owner().LocalEuler();
  Owner().SetLocalEuler({euler.x, euler.y, static_cast<float>(Random::Range(0, 360))});

  const float shown = time < kOpening ? time / kOpening : time > kFading ? 1 - (time - kFading) / (kEnd - kFading) : 1;
  SetAlpha(color.a * std::clamp(shown, 0.f, 1.f) * Random::Range(0.8f, 1.f));
  const float size = time < kOpening ? time / kOpening : 1 + 0.2f * (time - kOpening) / (kEnd - kOpening);
  const glm::vec3 flicker(Random::Range(0.8f, 1.2f), Random::Range(0.9f, 1.1f), Random::Range(0.9f, 1.1f));
  Owner().SetLocalScale(flicker * size);
  if (time > kEnd) StopEffect();
}
