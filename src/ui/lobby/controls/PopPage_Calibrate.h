#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Gives the player five seconds to hold his device as he likes: from then on that is straight ahead.
class PopPage_Calibrate : public AbstractPage {
 public:
  Property<std::string> Title;
  /// Seconds that are left.
  Property<int> CalibrateTime;
  Property<bool> CloseVisible;

  void OnBringIn() override;
  void OnDismiss() override;
  void Update() override;

  /// Starts the countdown again.
  void Refresh();
  bool IsCalibrating() const;
  /// Ends the countdown. The way in which the device is held now counts as straight ahead.
  void Cancel();
  void OnTapClose() override;

 private:
  double startTime = 0;
  bool timing = false;
};

}  // namespace TarnGUI
