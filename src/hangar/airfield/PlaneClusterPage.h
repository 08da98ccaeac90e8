#pragma once
#include "ui/pages/LookPage.h"

class Texture;

namespace TarnGUI {

/// What stands over the fleet on the airfield: whose it is, and the ways to share and to leave it.
class PlaneClusterPage : public LookPage {
 public:
  Property<std::string> Title, PlaneName, PlanePlayer, TeamAvatar;
  Property<bool> CanShare, ShowInfo;

  /// The player looks at the planes alone.
  static bool IsUiHidden;
  // The layers that the two cameras draw: `GetShareTexture` finds them by these.
  int laymask2d = 0, laymask3d = 0;

  /// What the camera of the world shows, with the signs that are only meant for shared pictures. None when there are no
  /// cameras with just these layers.
  static Ref<Texture> GetShareTexture(int laymask2d, int laymask3d);

  void OnTapReturn();
  void OnTapShare();
  void OnTapLook();
  void OnTapInfo();
  void OnTapQuitFullScreen();

  void OnCreate() override;

 protected:
  void ActiveUI(bool shown) override;
};

}  // namespace TarnGUI
