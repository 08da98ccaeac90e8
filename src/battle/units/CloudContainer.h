#pragma once
#include "engine/type/Value.h"

/// The one way for commands that other clients or the room's server must know. Online it sends them, and the server
/// decides. Offline, damage counts at once, and there is nobody to tell of the rest. Callers use their records again:
/// whoever keeps one takes a `Clone`.
class CloudContainer : public Object {
 public:
  void ApplyDamage(const DictionaryRef& parameters);
  void CannonFire(const DictionaryRef& parameters);
  void MissileFire(const DictionaryRef& parameters);
  void DecoyFire(const DictionaryRef& parameters);
  void ReleaseColorSmoke(const DictionaryRef& parameters);
  void CaptureFlag(const DictionaryRef& parameters);
  void CompletedCaptureFlag(const DictionaryRef& parameters);
  void ReturnFlag(const DictionaryRef& parameters);
  void EarlyExit(const DictionaryRef& parameters);
  void SetMissileTargetNull(const DictionaryRef& parameters);
};
