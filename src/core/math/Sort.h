#pragma once
#include <algorithm>
#include <utility>

/// Sorts lists for display. `comparison(x, y)` says that x has to stand behind y, so "less" puts the greatest first. It
/// must be false for equal items. `QuikSort` does not keep their order, but it is always the same: the best player of a
/// battle depends on it.
class Sort {
 public:
  template <class List, class Comparison>
  static void QuikSort(List& list, const Comparison& comparison) {
    QuikSortMethod(list, 0, static_cast<int>(list.size()) - 1, comparison);
  }

  /// Keeps the order of equal items.
  template <class List, class Comparison>
  static void BubbleSort(List& list, const Comparison& comparison) {
    std::stable_sort(list.begin(), list.end(), [&](const auto& x, const auto& y) { return comparison(y, x); });
  }

  /// Only the items from `left` to `right`.
  template <class List, class Comparison>
  static void QuikSortMethod(List& list, int left, int right, const Comparison& comparison) {
    if (left >= right) return;
    const auto pivot = list[(left + right) / 2];
    int i = left - 1, j = right + 1;
    while (true) {
      do i++;
      while (i < right && comparison(pivot, list[i]));
      do j--;
      while (j > left && comparison(list[j], pivot));
      if (i >= j) break;
      std::swap(list[i], list[j]);
    }
    QuikSortMethod(list, left, i - 1, comparison);
    QuikSortMethod(list, std::max(i, j + 1), right, comparison);
  }
};
