#pragma once
#include "battle/flow/Camp.h"
#include "engine/physics/Contact.h"

class BulletDisplay;
class UnitManager;
namespace Tarn {
class CannonProperty;
}

/// A cannon's bullet. It comes from a pool, and goes back after its flight.
class BulletMove : public Component, public ContactHandler {
 public:
  BulletMove();

  Ref<BoxCollider> MyCollider;
  Ref<::BulletDisplay> BulletDisplay;

  /// `isLocal`: it was fired on this client, which decides what it hits.
  void InitBullet(const Ref<UnitManager>& attacker, const Ref<Tarn::CannonProperty>& cannonProperty, int fireId,
                  bool isLocal);
  /// Ends the bullet's flight.
  void Destroy();

  float GetDamage() const;
  void ApplyDamage(const Ref<UnitManager>& targetUnitManager);
  /// The unit that was hit; each battery of a warship is one.
  static Ref<UnitManager> TryGetComponentUnitManager(const Ref<SceneObject>& objTrans);

  void Validate() override;
  void Update() override;
  void OnContactBegin(const Contact& contact) override;

 private:
  bool IsOwnRoot(const Ref<SceneObject>& root) const;
  /// Whether it comes from a battery or a building, which let each other's bullets through.
  bool IsFromGround() const;
  /// Whether the bullet ends there.
  bool HitUnit(const Contact& contact);
  /// A bullet is wide, so that it hits easily: it touches the ground long before its middle does, often in the moment
  /// in which it is fired. From there on only its middle counts.
  void FlyOnThin(glm::vec3 from);

  Ref<UnitManager> _attacker;
  Ref<Tarn::CannonProperty> _cannonProperty;
  int _fireId = 0;
  float _flyTime = 0;  // that is left
  int attackerHashCode = 0;
  Camp attackerCamp = Camp::Null;
  DictionaryRef _applyDamageParameters;  // filled again for each hit
};
