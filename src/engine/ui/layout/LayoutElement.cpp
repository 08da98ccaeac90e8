/*
 * Has the object laid out again when a value changes while enabled, or when switched on or off.
 */
#include "engine/ui/layout/LayoutElement.h"

#include "engine/ui/layout/Layout.h"

void LayoutElement::Changed() {
  if (Enabled()) Layout::MarkObjectOf(*this);
}
void LayoutElement::OnEnable() { Layout::MarkObjectOf(*this); }
void LayoutElement::OnDisable() { Layout::MarkObjectOf(*this); }
