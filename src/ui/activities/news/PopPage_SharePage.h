#pragma once
#include "engine/render/Texture.h"
#include "engine/ui/graphics/RawImage.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Shares a picture of planes, "texture", over the channel. "flag" tells reports whose they are: 1 the player's fleet,
/// 2 his team's, 3 one plane's paint, 0 somebody else's.
class PopPage_SharePage : public AbstractPage {
 public:
  /// The diamonds for the first time, `Count`, are spent.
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

  std::string _file;     // with the picture, once it was shared
  bool _isPaid = false;  // the player has the diamonds
};

}  // namespace TarnGUI
