#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;
class UnitManager;

/// The coloured smoke that a plane can trail, as a signal. It returns to its pool once it has faded.
class ColorSmoke : public Component {
 public:
  std::vector<Ref<ParticleSystem>> psArr;
  int Id = 0;  // its colour

  /// True also while the smoke pauses.
  bool IsActive() const;
  bool IsPause() const;
  /// In seconds.
  float Remain() const;
  /// The colour with the id 0 when there is no such one.
  static Color GetColor(int id);

  /// Follows `flowTrans` for so many seconds.
  void StartEffect(const Ref<UnitManager>& unitManager, const Ref<SceneObject>& flowTrans, int id, float effectSustain);
  void ResetEffectSustain(float effectSustain);
  void PauseEffect(bool pause);
  void StopEffect();
  void DoFlow();
  void DestroyPooled();

  void LateUpdate() override;

 private:
  float time2Exit = 0;
  Ref<SceneObject> flowTrans;
  Ref<UnitManager> unitManager;
  bool isPause = false;
};
