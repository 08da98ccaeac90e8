#include "hangar/CameraCloseUp.h"

#include "engine/input/Gestures.h"
#include "engine/render/Camera.h"
#include "engine/ui/controls/Selection.h"
#include "hangar/Han.h"
#include "hangar/ViewControl.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"
#include "ui/widgets/buttons/FingerRect.h"

void CameraCloseUp::Construct() {
  if (!vc) vc = Owner().Get<ViewControl>();
  Gestures::OnDoubleTap += {this, &CameraCloseUp::OnDoubleTap};
}

void CameraCloseUp::Action() {
  IsCloseUp = false;
  Play(true);
}
void CameraCloseUp::Play(bool forward) {
  if (!vc) return;
  if (forward && focusPlane && Han::Exist()) vc->cameraOribitParams.target = Han::Inst()->Stand;
  if (!std::exchange(initFocused, true)) vc->Focus(forward);
}

void CameraCloseUp::OnDoubleTap(const TapGesture& tap) {
  if (TutorialMgr::IsWork() || !PageMgr::UICam || Selection::Object()) return;
  if (!FingerRect::Exist() || !FingerRect::Inst()->Contain(tap.StartPosition)) return;
  ProfileMgr::LocalUserProfile()->Prefs->SetInt("DoubleClickSwitchCloseUp", 1);
  Action();
}
