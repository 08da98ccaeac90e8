#pragma once
#include "ui/hud/markers/ScreenMark.h"

class FlagHierarchyKeeper;
class Image;

/// The mark over a flag that is fought for. While somebody carries it, his own mark shows it.
class FlagTargetRect : public ScreenMark {
 public:
  static constexpr int LateOrder = 100;

  Ref<Image> Icon, IconBg;

  void InitTarget(const Ref<FlagHierarchyKeeper>& keeper);

  void LateUpdate() override;

 private:
  Ref<FlagHierarchyKeeper> _flagHierarchyKeeper;
};
