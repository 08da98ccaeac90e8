#include "battle/presentation/effects/hits/BulletHoleControl.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "engine/ui/graphics/Image.h"

void BulletHoleControl::Validate() { Holes = Owner().GetAllInChildren<Image>(true); }
void BulletHoleControl::Awake() { SetToInvisiable(); }
void BulletHoleControl::OnEnable() {
  Messenger::AddListener("NewLife", WhileEnabled(&BulletHoleControl::SetToInvisiable));
}
void BulletHoleControl::OnDisable() { SetToInvisiable(); }

void BulletHoleControl::SetSpriteEnable(const Ref<Image>& image, bool enabled) { image->SetEnabled(enabled); }
void BulletHoleControl::SetSpriteAplha(const Ref<Image>& image, float alpha) { image->SetAlpha(alpha); }

void BulletHoleControl::ShowBulletHole() {
  if (!Owner().Active()) return;
  const auto free = std::ranges::find(_holeIsShow, false);
  if (free != _holeIsShow.end()) Run(ShowHoleReal(static_cast<int>(free - _holeIsShow.begin())));
}
void BulletHoleControl::SetToInvisiable() {
  StopAllTasks();
  for (const auto& hole : Holes) SetSpriteEnable(hole, false);
  _holeIsShow.assign(Holes.size(), false);
}

Routine BulletHoleControl::ShowHoleReal(int index) {
  const auto hole = Holes.at(index);
  UnitsAudioHelper::PlayeUIClip("Cannon_exp");
  _holeIsShow[index] = true;
  SetSpriteEnable(hole, true);
  hole->Owner().SetLocalEuler({0, 0, Random::Range(0.f, 360.f)});
  hole->Owner().SetLocalScale(glm::vec3(Random::Range(0.5f, 1.5f)));
  for (float time = 0; time < 1; time += Clock::Frame()) {
    SetSpriteAplha(hole, time);
    co_await NextFrame;
  }
  SetSpriteEnable(hole, false);
  _holeIsShow[index] = false;
}
