#pragma once
#include <vector>

/// A smooth curve through keys: how a value changes over time.
class KeyCurve {
 public:
  struct Key {
    float Time = 0;
    float Value = 0;
    /// The slopes before and after the key. With an infinite one the value stays until the next key, then jumps.
    float In = 0;
    float Out = 0;
  };

  /// By time.
  std::vector<Key> Keys;
  void Add(Key key);
  /// Before the first and after the last key it is that key's value; 0 without keys.
  float At(float time) const;
};
