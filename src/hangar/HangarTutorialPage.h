#pragma once
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"

/// Covers the hangar while a tutorial points at something, and lets only that be touched.
class HangarTutorialPage : public TarnGUI::AbstractPage {
 public:
  void OnCreate() override;
  void OnBringIn() override;
  /// None leaves nothing to be touched.
  void UpdateClickableArea(const Ref<Box>& target, bool showFinger, float offsetX, float offsetY);
};
