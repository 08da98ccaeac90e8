#pragma once
#include <algorithm>
#include <utility>
#include <vector>

/// Of labels that lie over each other, as their `IsOver` tells, only one can be read: that with the lowest number, like
/// its distance. `show` takes each label, and whether it is seen.
template <class Label, class Show>
void HideCoveredLabels(std::vector<std::pair<float, Label*>> labels, Show show) {
  std::ranges::sort(labels);
  std::vector<const Label*> seen;
  for (const auto& [_, label] : labels) {
    const bool isFree = std::ranges::none_of(seen, [&](const Label* other) { return other->IsOver(*label); });
    show(*label, isFree);
    if (isFree) seen.push_back(label);
  }
}
