#pragma once
#include "engine/render/Texture.h"
#include "engine/ui/graphics/RawImage.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Shares a picture of planes, "texture", through the channel. "flag" tells reports what it shows: 1 the player's
/// fleet, 2 his team's, 3 one plane's coat, 0 somebody else's fleet.
class PopPage_SharePage : public AbstractPage {
 public:
  /// Whether the player has shared before. The first time brings `Count` diamonds.
  Property<bool> HasShared;
  Property<int> Count;
  Property<std::string> ShareIcon, TopTip;
  Property<std::string> InputText;  // what the player writes doesn't count
  Ref<RawImage> picture;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishDismiss() override;
  void Refresh();
  void ClickShare();

 private:
  void RequestAfterShareSucceess();

  std::string _file;     // the file with the picture, once it has been shared
  bool _isPaid = false;  // the player has the diamonds
};

}  // namespace TarnGUI
