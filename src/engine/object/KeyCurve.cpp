#include "engine/object/KeyCurve.h"

void KeyCurve::Add(Key key) { Keys.insert(std::ranges::upper_bound(Keys, key.Time, {}, &Key::Time), key); }

float KeyCurve::At(float time) const {
  if (Keys.empty()) return 0;
  const auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
  if (next == Keys.begin()) return next->Value;
  const Key& a = *std::prev(next);
  if (next == Keys.end() || std::isinf(a.Out) || std::isinf(next->In)) return a.Value;
  const Key& b = *next;
  const float d = b.Time - a.Time, s = (time - a.Time) / d, s2 = s * s, s3 = s2 * s;
  return (2 * s3 - 3 * s2 + 1) * a.Value + (s3 - 2 * s2 + s) * d * a.Out + (3 * s2 - 2 * s3) * b.Value +
         (s3 - s2) * d * b.In;
}
