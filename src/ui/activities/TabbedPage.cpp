#include "ui/activities/TabbedPage.h"

#include "core/events/Messenger.h"
#include "text/LanguageManager.h"

namespace TarnGUI {

void TabbedPage::OnCreate() {
  for (const char* money : {"diamond", "gold"}) {
    const auto row = UIBindingHelper::GetItem(ResList.Count(), ResList);
    row->Init(money, true);
    row->Active = true;
    row->fromBasePage = PageName;
  }
  for (const Tab& tab : _tabs) {
    UIBindingHelper::GetItem(BtnList.Count(), BtnList)->BtnName = LanguageManager::GetValue(tab.Text);
  }
  BtnList.OnItemSelect += {this, &TabbedPage::BtnList_OnItemSelect};
}

void TabbedPage::OnRefresh() {
  Refresh();
  SelectTab(Param.GetInt("Index", ActiveIndex));
  Param.Clear();
}

void TabbedPage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&TabbedPage::Refresh));
  Messenger::AddListener("MoneyUpdate", WhileOpen(&TabbedPage::Refresh));
}

void TabbedPage::SelectTab(int number) {
  BtnList_OnItemSelect(BtnList.GetItem(std::clamp(number - _firstIndex, 0, BtnList.Count() - 1)));
}
void TabbedPage::BtnList_OnItemSelect(const Ref<ItemContext>& row) {
  for (const auto& button : BtnList.Items()) button->BtnActive = button == row;
  ActiveIndex = row->PositionIndex + _firstIndex;
  ShowTabPage(_tabs[row->PositionIndex].Page);
  BtnList.SelectedItem = nullptr;
}

void TabbedPage::Refresh() {
  for (const auto& row : ResList.Items()) row->Refresh();
  for (const auto& button : BtnList.Items()) {
    const auto hasMark = _tabs[button->PositionIndex].HasMark;
    button->MarkVisible = hasMark && hasMark();
  }
}

}  // namespace TarnGUI
