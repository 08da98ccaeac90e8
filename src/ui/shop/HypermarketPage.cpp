#include "ui/shop/HypermarketPage.h"

namespace TarnGUI {

void HyperMarketModel::OnTapGiveBtn(const List&) { NotBuilt("HyperMarketModel.OnTapGiveBtn"); }
void HypermarketPage::OnCreate() { NotBuilt("HypermarketPage.OnCreate"); }
void HypermarketPage::OnBringIn() { NotBuilt("HypermarketPage.OnBringIn"); }
void HypermarketPage::RedircetToSubPage(int) { NotBuilt("HypermarketPage.RedircetToSubPage"); }

}  // namespace TarnGUI
