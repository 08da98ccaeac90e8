#pragma once
#include "ui/pages/PopPage_InfoWithPoints.h"

namespace TarnGUI {

/// The rules of reputation.
class PopPage_ReputationInfo : public PopPage_InfoWithPoints {
 public:
  void OnBringIn() override;
};

}  // namespace TarnGUI
