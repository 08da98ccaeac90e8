/*
 * Derives a size for each axis from what the layout says of the content, and enters itself in the
 * object's box while enabled.
 */
#include "engine/ui/layout/ContentFitter.h"

#include "engine/ui/layout/Layout.h"

void ContentFitter::Changed() { Layout::MarkObjectOf(*this); }

std::optional<float> ContentFitter::SizeFor(int axis) const {
  const Fit fit = axis == 0 ? Width.Get() : Height.Get();
  if (fit == Fit::Free) return {};
  const LayoutSize size = Layout::Ask(*Box::Of(Owner()), axis);
  const float wanted = fit == Fit::Minimum ? size.Min : size.Preferred;
  // Only the width has a limit: 500 wanted with a MostWidth of 300 gives 300.
  return axis == 0 ? std::min(wanted, MostWidth.Get()) : wanted;
}

void ContentFitter::OnEnable() {
  Box& box = Box::Need(Owner());
  box._fitter = this;
  Layout::Mark(box);
}
void ContentFitter::OnDisable() {
  Box* box = Box::Of(Owner());
  if (!box) return;
  Layout::Mark(*box);
  box->_fitter = nullptr;
}
