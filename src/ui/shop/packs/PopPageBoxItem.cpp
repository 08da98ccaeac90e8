#include "ui/shop/packs/PopPageBoxItem.h"

#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

void PopPageBoxItem::OnClick() {
  RewardPreview::ShowCloseUp(mId, {"HypermarketPage", "Shop_GiftPage", "PopPage_GiftRwdPage"});
}
void PopPageBoxItem::OnLongPress(const List& param) {
  RewardPreview::ShowBubble(mId, param, BubbleDirection::Top, {0, -20});
}

}  // namespace TarnGUI
