#pragma once
#include "battle/units/OffensiveUnitActionBase.h"

/// A unit that can also repeat what another client has it fire.
class MirrorActionBase : public OffensiveUnitActionBase {
 public:
  bool IsRemoteCannonPressed = false;

  void DestroyUnit() override;
  void Update() override;

  void CannonFire(const DictionaryRef& parameters);
  void MissileFire(const DictionaryRef& parameters);

  // ---- from where its shots start
  virtual glm::vec3 GetMissileFirePosition(int weaponId, bool isLeft);
  virtual glm::quat GetMissileFireRotation(int weaponId, bool isLeft);
  virtual glm::vec3 GetCannonFirePosition();
  virtual glm::quat GetCannonFireRotation();

 private:
  float _cannonLeftTime = 0;  // the burst lasts so long
  float _cannonContinueTime = 0;
  double _lastCannonLanchTime = 0;  // in game time
};
