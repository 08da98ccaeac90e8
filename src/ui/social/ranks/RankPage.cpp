#include "ui/social/ranks/RankPage.h"

#include "activities/SeasonProfile.h"
#include "core/events/Messenger.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

namespace {
struct Tab {
  const char *Label, *Page, *Icon;
};
constexpr Tab kTabs[] = {{"TotalBoardTitle", "Rank_TotalMedalPage", "Sign_Medal"},
                         {"TopPlayers", "Rank_TopPlayerPage", "Sign_Trophy"},
                         {"TopTeamTitle", "Rank_TopTeamPage", "Sign_Team"}};
constexpr int kPlayers = 1, kTeams = 2;
}  // namespace

// ---------------------------------------------------------------- opening and closing

void RankPage::OnCreate() {
  for (int i = 0; i < static_cast<int>(std::size(kTabs)); i++) {
    const auto button = UIBindingHelper::GetItem(i, BtnList);
    button->BtnName = LanguageManager::GetValue(kTabs[i].Label);
    button->BtnIcon = kTabs[i].Icon;
  }
  BtnList.OnItemSelect += {this, &RankPage::BtnList_OnItemSelect};
  Messenger::AddListener("UserProfileUpdated", this, &RankPage::Refresh);
  Messenger::AddListener("MoneyUpdate", this, &RankPage::Refresh);
}

void RankPage::OnBringIn() {
  CoverHall();
  const bool isNew = Param.Has("useLastBtn") || !lastSelectedBtn;
  BtnList_OnItemSelect(isNew ? BtnList.GetItem(kPlayers) : lastSelectedBtn);
  Refresh();
}
void RankPage::OnDismiss() { Param.Clear(); }
void RankPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

// ---------------------------------------------------------------- tabs and money

void RankPage::BtnList_OnItemSelect(Ref<ItemContext> item) {
  const auto button = item.As<CommonTabBtnContext>();
  if (!button) return;
  if (lastSelectedBtn) lastSelectedBtn->BtnActive = false;
  button->BtnActive = true;
  lastSelectedBtn = button;
  ActiveIndex = button->PositionIndex + 1;
  ShowTabPage(kTabs[button->PositionIndex].Page);
  BtnList.SelectedItem = nullptr;
}

void RankPage::Refresh() {
  FillMoneyBar(ResList, "RankPage");
  const auto season = ProfileMgr::Get<SeasonProfile>();
  BtnList.GetItem(kPlayers)->MarkVisible = season->HasSeasonReward();
  BtnList.GetItem(kTeams)->MarkVisible = season->HasTeamSeasonReward();
}

}  // namespace TarnGUI
