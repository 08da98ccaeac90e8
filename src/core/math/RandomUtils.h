#pragma once
#include <vector>

namespace Tarn {

/// Makes random choices.
class RandomUtils {
 public:
  /// Picks `count` of the items in random order, each with the chance of its weight. Without `repeat` none comes twice.
  template <class T>
  static std::vector<T> RandomChoose(const std::vector<T>& items, const std::vector<float>& weights, int count,
                                     bool repeat) {
    std::vector<T> chosen;
    for (const size_t i : Choose(items.size(), weights, count, repeat)) chosen.push_back(items[i]);
    return chosen;
  }

 private:
  static std::vector<size_t> Choose(size_t size, std::vector<float> weights, int count, bool repeat);
};

}  // namespace Tarn
