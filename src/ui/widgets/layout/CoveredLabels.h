#pragma once
#include <algorithm>
#include <utility>
#include <vector>

/// Of labels that overlap, as their `IsOver` tells, only the one with the lowest number is shown, like the nearest.
/// Calls `show` for each label with whether it is seen.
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
