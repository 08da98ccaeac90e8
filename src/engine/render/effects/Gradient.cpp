/*
 * Finds colour and alpha by the same search but in separate lists, so each can have keys at other
 * times or none at all.
 */
#include "engine/render/effects/Gradient.h"

#include "engine/object/Maths.h"

/// Calls `take` with the keys around a moment, and how far it lies between them.
template <class Key, class F>
static void Between(const std::vector<Key>& keys, float time, F take) {
  if (keys.empty()) return;
  size_t next = 0;
  while (next < keys.size() && keys[next].Time <= time) next++;
  if (next == 0) return take(keys.front(), keys.front(), 0.0f);
  const Key& last = keys[next - 1];
  if (next == keys.size()) return take(last, last, 0.0f);
  // Keys at 0.2 and 0.6 give 0.25 for the time 0.3. The divisor is above 0, because the search
  // ends with `last.Time <= time < next.Time`.
  take(last, keys[next], (time - last.Time) / (keys[next].Time - last.Time));
}

Color Gradient::At(float time) const {
  Color color{1, 1, 1, 1};
  Between(Colors, time,
          [&](const ColorKey& last, const ColorKey& next, float part) { color = Lerp(last.Color, next.Color, part); });
  Between(Alphas, time, [&](const AlphaKey& last, const AlphaKey& next, float part) {
    color.a = Lerp(last.Alpha, next.Alpha, part);
  });
  return color;
}
