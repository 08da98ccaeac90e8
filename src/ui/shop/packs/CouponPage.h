#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class CouponModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> Info;
  /// What the player types.
  Property<std::string> Code;

  void OnTapExchange();
};

/// Takes gift codes.
class CouponPage : public ModelPage<CouponModel> {
 public:
  void OnBringIn() override;
};

}  // namespace TarnGUI
