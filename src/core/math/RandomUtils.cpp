/*
 * Draws positions by weight: a random number up to the total falls into one item's stretch of the
 * running sum. The weights are a copy, so a drawn item can lose its weight when repeats are not
 * wanted.
 */
#include "core/math/RandomUtils.h"

#include <numeric>

#include "engine/object/Random.h"
#include "engine/type/Log.h"

namespace Tarn {

std::vector<size_t> RandomUtils::Choose(size_t size, std::vector<float> weights, int count, bool repeat) {
  if (size == 0 || size != weights.size()) {
    Log::Error("invalid args!");
    return {};
  }
  if (!repeat && count > static_cast<int>(size)) {
    Log::Warning("chooseCnt is too big!");
    count = static_cast<int>(size);
  }
  std::vector<size_t> chosen;
  float total = std::accumulate(weights.begin(), weights.end(), 0.0f);
  for (; count > 0; count--) {
    const float drawn = Random::Range(0.0f, total);
    float sum = 0;
    // With weights 1, 0, 3 a draw of 1 takes the third item: the strict comparison passes over
    // weight 0.
    const auto hit = std::ranges::find_if(weights, [&](float weight) { return (sum += weight) > drawn; });
    // The draw is used up all the same, so fewer than count may come back, as when no weight is
    // left.
    if (hit == weights.end()) continue;
    chosen.push_back(hit - weights.begin());
    if (repeat) continue;
    total = std::max(0.0f, total - *hit);  // what is left of rounding must not reach items without weight
    *hit = 0;
  }
  return chosen;
}

}  // namespace Tarn
