#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "battle/units/UnitActionBase.h"

namespace Tarn {
class CannonProperty;
class MissileProperty;
}  // namespace Tarn

/// A unit that fires.
class OffensiveUnitActionBase : public UnitActionBase {
 public:
  OffensiveUnitActionBase();

  // None when it has no such weapon.
  Ref<Tarn::MissileProperty> MissilePropertyToAir;
  Ref<Tarn::MissileProperty> MissilePropertyToGround;
  Ref<Tarn::CannonProperty> CannonProperty;

  // These numbers grow over all of the unit's lives.
  int LastCannonFireId = 0;
  int LastMissileFireId = 0;
  int LastMissileGrFireId = 0;

  void BuildUnit(const DictionaryRef& parameters, bool revive) override;

  /// `isLocal`: the shot belongs to this client, which tells what it hits.
  void CannonFire_Base(const Ref<::UnitManager>& attacker, const Ref<Tarn::CannonProperty>& cannonProperty,
                       glm::vec3 position, const glm::quat& rotation, int fireId, bool isLocal);
  /// The missile begins with the speed of the plane, and turns on with it: `rotateSpeed` in degrees a second.
  void MissileFire_Base(int fireId, const Ref<::UnitManager>& unitManager,
                        const Ref<Tarn::MissileProperty>& missileProperty, float startSpeed, glm::vec3 rotateSpeed,
                        glm::vec3 position, const glm::quat& rotation, const Ref<::UnitManager>& missileTarget,
                        bool isLocal);

 protected:
  /// Called when a new life begins. Where this client fires for the unit, it goes on from its own last shot, which the
  /// record may not know.
  void GoOnCounting(int& lastId, const Dictionary& parameters, uint8_t key) const;

  // ---- tells the other clients, which repeat it
  /// A burst of the cannon begins or ends; it could last for so many seconds.
  void TellOfBurst(bool isPressed, float leftTime, int consumed = 0);
  void TellOfMissile(const Ref<Tarn::MissileProperty>& missile, int fireId, const Ref<::UnitManager>& target,
                     bool isLeft);

 private:
  // Filled again for each command.
  DictionaryRef CannonFireParameters;
  DictionaryRef MissileFireParameters;
};
