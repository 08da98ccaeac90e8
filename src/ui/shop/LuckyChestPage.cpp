#include "ui/shop/LuckyChestPage.h"

void TarnGUI::LuckyChestPage::OnPurchaseFailed() { NotBuilt("LuckyChestPage.OnPurchaseFailed"); }
