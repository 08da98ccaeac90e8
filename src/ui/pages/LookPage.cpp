#include "ui/pages/LookPage.h"

#include "core/content/Loader.h"

namespace TarnGUI {

void LookPage::BeginLook(float seconds) {
  if (std::exchange(_isLooking, true)) return;
  ActiveUI(false);
  if (!_keys) _keys = Instantiate(Loader::UIPrefabLoader("LookKeys"), &Owner());
  if (_keys) _keys->SetActive(true);
  CallLater(&LookPage::WaitForTap, seconds);
}
void LookPage::WaitForTap() { Gestures::OnTap += {this, &LookPage::OnTapEvent}; }
void LookPage::OnTapEvent(TapGesture&) { EndLook(); }

void LookPage::EndLook() {
  if (!std::exchange(_isLooking, false)) return;
  CancelCalls(&LookPage::WaitForTap);
  Gestures::OnTap -= {this, &LookPage::OnTapEvent};
  if (_keys) _keys->SetActive(false);
  ActiveUI(true);
}
void LookPage::OnDismiss() { EndLook(); }

void LookPage::ActiveUI(bool shown) {
  for (const auto& control : uiRect) {
    if (control) control->SetActive(shown);
  }
}

}  // namespace TarnGUI
