#pragma once
#include "engine/type/Value.h"

/// What a unit that another client flies can have fired by now: whoever tells of his own shots may tell of any number.
/// The room's server asks, with the unit's `numbers` by `CloudMsgKey`. Times are seconds.
class FireLimits {
 public:
  /// One more shot of the kind that an event tells of, also from the stock. Pilots of the services need none, and don't
  /// wait until all is loaded.
  bool Take(uint8_t eventCode, const Dictionary& numbers, int weaponId, bool isHired, double now);
  bool TakeBullet(const Dictionary& numbers, double now);
  /// Clients ask this before they show a shot. A server needn't tell them what a unit has left, or which other weapons
  /// it changes to: so only a flood is left out.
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
    /// A slow connection brings several together, so it may be ahead by `most` seconds.
    bool Take(double now, double interval, double most);

    double Ahead = 0, Last = 0;
  };

  Pace _bullets, _missiles, _missilesAtGround, _decoys, _smoke, _shown;
};
