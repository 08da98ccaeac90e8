#include "ui/shop/HypermarketPage.h"

#include "core/events/Messenger.h"
#include "hangar/chests/LuckyChestManager.h"
#include "ui/marks/StoreMarks.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using UIMark::StoreMarks;

namespace {

struct Tab {
  const char *Id, *Page, *Icon;
};
constexpr Tab kTabs[] = {
    {"Diamond", "Shop_DiamondPage", "Sign_Diamond"},
    {"Package", "Shop_GiftPage", "Sign_Gift"},
    {"Plane", "Hypermarket_PlanePage", "Sign_Plane"},
    {"Painting", "Hypermarket_CoatPage", "Sign_Brush"},
    {"Prop", "Shop_PropPage", "Sign_Depot"},
    {"VIP", "Shop_VipPage", "Sign_Crown"},
    {"Exchange", "Hypermarket_ExchangePage", "Sign_Exchange"},
    {"Give", "Give_PlanePage", "Sign_Handshake"},
};
constexpr int kExchange = 6, kGive = 7;
constexpr int kTabCount = std::size(kTabs);

/// Money in the order of the bar, and whether it is shown on usual tabs, on that for exchanges, and on that for gifts.
struct Money {
  const char* Id;
  bool ForAll, ForExchange, ForGifts;
};
constexpr Money kMoney[] = {
    {"diamond", true, true, true},         {"gold", true, true, true},           {"coinF", false, false, true},
    {"darkCrystal", false, true, false},   {"powerCrystal", false, true, false}, {"powerShard", false, true, false},
    {"powerFragment", false, true, false}, {"keyC", false, true, false},
};

}  // namespace

// ---------------------------------------------------------------- opening and closing

void HypermarketPage::OnCreate() {
  InitResList();
  StandardModel->BtnList.OnItemSelect += {this, &HypermarketPage::BtnOnClick};
  Messenger::AddListener("UserProfileUpdated", this, &HypermarketPage::RefreshEconomy);
  Messenger::AddListener("MoneyUpdate", this, &HypermarketPage::RefreshEconomy);
}

void HypermarketPage::OnBringIn() {
  CoverHall();
  SetShopBtn();
  StandardModel->fromBasePage = Param.Get<std::string>("fromBasePage");
  StandardModel->fromBaseTabPage = Param.Get<std::string>("fromBaseTabPage");
  StandardModel->fromPopPage = Param.Get<std::string>("fromPopPage");
  RedircetToSubPage(Param.GetInt("Index"));
  Messenger::Broadcast("MSG_PageBringIn", "HypermarketPage");
}

void HypermarketPage::OnDismiss() { Param.Clear(); }

void HyperMarketModel::OnTapReturn() {
  if (!Page->IsFinishedBringIn()) return;
  if (fromBasePage == "LuckyChestPage") LuckyChestManager::Inst()->DontPlayFall = true;
  PageHepler::ReturnToPage(fromBasePage, fromBaseTabPage, fromPopPage);
}

// ---------------------------------------------------------------- tabs

void HypermarketPage::SetShopBtn() {
  for (int i = 0; i < kTabCount; i++) {
    const auto button = UIBindingHelper::GetItem(i, StandardModel->BtnList);
    button->BindButtonId(kTabs[i].Id);
    button->BtnIcon = kTabs[i].Icon;
  }
}

void HypermarketPage::RedircetToSubPage(int pageIndex) {
  BtnOnClick(StandardModel->BtnList.GetItem(std::clamp(pageIndex, 0, kTabCount - 1)));
}

void HypermarketPage::BtnOnClick(Ref<ItemContext> item) {
  const auto button = item.As<CommonTabBtnContext>();
  if (!button) return;
  const int tab = button->PositionIndex;
  StandardModel->SelectedIndex = tab;
  if (tab == kGive) StandardModel->SubIndex = 1;
  RefreshResList();
  ShowTabPage(kTabs[tab].Page);
  if (mLastBtn) mLastBtn->BtnActive = false;
  button->BtnActive = true;
  mLastBtn = button;
  StandardModel->BtnList.SelectedItem = nullptr;
  RefreshMark();
}

void HyperMarketModel::OnTapGiveBtn(const List& param) {
  if (param.empty()) return;
  static constexpr const char* kPages[] = {"Give_PlanePage", "Give_CoatPage", "Give_CoinPage"};
  const int number = param[0].To(0);
  SubIndex = number;
  if (number >= 1 && number <= 3) Page->ShowTabPage(kPages[number - 1]);
}

Ref<CommonTabBtnContext> HypermarketPage::GetTabBtn(const std::string& btnId) const {
  for (const auto& button : StandardModel->BtnList.Items()) {
    if (button->BtnId == btnId) return button;
  }
  return nullptr;
}

void HypermarketPage::RefreshMark() {
  if (Shown && mLastBtn) StoreMarks::See(mLastBtn->BtnId);  // also what a new day brings while the player looks at it
  for (const auto& button : StandardModel->BtnList.Items()) button->MarkVisible = StoreMarks::IsNew(button->BtnId);
}

// ---------------------------------------------------------------- money

void HypermarketPage::InitResList() {
  for (const Money& money : kMoney) {
    const auto chip = UIBindingHelper::GetItem(StandardModel->ResList.Count(), StandardModel->ResList);
    chip->Init(money.Id, true);
    chip->inHypermarket = true;
    chip->Refresh();
  }
}
void HypermarketPage::RefreshResList() {
  const int tab = StandardModel->SelectedIndex;
  for (const auto& chip : StandardModel->ResList.Items()) {
    const Money& money = kMoney[chip->PositionIndex];
    chip->Active = tab == kExchange ? money.ForExchange : tab == kGive ? money.ForGifts : money.ForAll;
  }
}
void HypermarketPage::RefreshEconomy() {
  for (const auto& chip : StandardModel->ResList.Items()) chip->Refresh();
  RefreshMark();
}

}  // namespace TarnGUI
