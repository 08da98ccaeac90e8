#pragma once
#include "engine/type/Value.h"

/// Limits how much a unit that another client flies can have fired by now, since a client could tell of any number of
/// shots. The room's server asks, with the unit's `numbers` by `CloudMsgKey`. Times are seconds.
class FireLimits {
 public:
  /// Counts one more shot of the kind that an event tells of, and takes it from the unit's stock. False when the unit
  /// can't have fired it. Pilots of the services (`isHired`) need no stock, and load in half the time.
  bool Take(uint8_t eventCode, const Dictionary& numbers, int weaponId, bool isHired, double now);
  bool TakeBullet(const Dictionary& numbers, double now);
  /// Clients ask this before they show a shot. They may not know what a unit has left, or to which other weapons it has
  /// changed: so this only leaves out a flood of shots.
  bool Show(uint8_t eventCode, double now);

  /// The unit's weapon of this kind with this id; none when it has no such one.
  template <class T>
  static Ref<T> Find(const Dictionary& numbers, int weaponId) {
    for (const auto& [key, number] : numbers) {
      const auto weapon = number.Kind() == ValueKind::Object ? number.As<Ref<Object>>().As<T>() : nullptr;
      if (weapon && weapon->Id == weaponId) return weapon;
    }
    return nullptr;
  }

 private:
  /// Something that takes `interval` seconds each time.
  struct Pace {
    /// A slow connection brings several at a time, so they may be ahead by `most` seconds.
    bool Take(double now, double interval, double most);

    double Ahead = 0, Last = 0;
  };

  Pace _bullets, _missiles, _missilesAtGround, _decoys, _smoke, _shown;
};
