#pragma once
#include <limits>
#include <optional>

#include "engine/ui/layout/Box.h"

enum class Fit : uint8_t { Free, Minimum, Preferred };

/// Makes its object as large as its content has to be, or wants to be.
class ContentFitter : public Component {
 public:
  void Changed();

  Marked<Fit, &ContentFitter::Changed> Width{this, Fit::Free};
  Marked<Fit, &ContentFitter::Changed> Height{this, Fit::Free};
  /// Content that wants more is squeezed, so that its texts break.
  Marked<float, &ContentFitter::Changed> MostWidth{this, std::numeric_limits<float>::max()};

  /// Empty when it leaves this axis alone.
  virtual std::optional<float> SizeFor(int axis) const;

  void OnEnable() override;
  void OnDisable() override;
};
