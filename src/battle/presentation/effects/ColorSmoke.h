#pragma once
#include "engine/object/SceneObject.h"

class UnitManager;

/// The coloured smoke that a plane can trail, as a signal.
class ColorSmoke : public Component {
 public:
  int Id = 0;  // its colour
  /// Also while it pauses.
  bool IsActive() const;
  bool IsPause() const;
  /// In seconds.
  float Remain() const;

  /// Follows `flowTrans` for so many seconds.
  void StartEffect(const Ref<UnitManager>& unitManager, const Ref<SceneObject>& flowTrans, int id, float effectSustain);
  void ResetEffectSustain(float effectSustain);
  void PauseEffect(bool pause);
};
