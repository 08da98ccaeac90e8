#include "ui/progression/RepositoryPage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/PremiumCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "messaging/TeamProfile.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

static std::string Duration(double seconds) {
  return TimeFormatter::FormatTimeForPvpBounds(seconds, TimeFormatter::TimeUnitType::t3);
}
/// The pictures of smoke are upright, and have to be turned.
static glm::vec3 TurnOf(const std::string& id) { return {0, 0, id.starts_with("YG_") ? 45 : 0}; }
static const std::vector<RepositoryRes>& Items() { return ProfileMgr::Get<RepositoryProfile>()->GetAllRes(); }

// ---------------------------------------------------------------- a row

void RepositoryItem::Fill(const RepositoryRes& item) {
  id = item.id;
  RepositoryItemName = LocalizeUtils::GetResNameByResId(id);
  RepositoryItemAmount = LocalNumbers::Text(item.amount);
  RepositoryItemIcon = UIDataUtils::GetRespositoryResIcon(id);
  RepositoryIconRotation = TurnOf(id);
  const bool isOver = item.hasExpiry && item.expiryDate < Tarn::TimeManager::Inst()->ClientTrustyNowTime();
  HasDuration = isOver || item.effectDuration != 0;
  IsOverdue = !isOver;
  DurationTime = isOver ? LanguageManager::GetValue("Overdue") : Duration(item.effectDuration);
  MarkVisible = UIMark::MarkManager::IsNewReposItem(id);
  RepositoryItemActive = item.amount > 0;  // the record has used-up items until the server hears of it
}

void RepositoryItem::OnRepositoryItemClick() {
  Messenger::Broadcast<int>("ChangeRepositoryInfoPanel", PositionIndex);
  UIMark::MarkManager::StoreRepos(id);
  MarkVisible = false;
}

// ---------------------------------------------------------------- the page

void RepositoryPage::OnCreate() {
  FillMoneyBar(ResList, "RepositoryPage");
  Messenger::AddListener("MoneyUpdate", this, &RepositoryPage::RefreshMoney);
  Messenger::AddListener("UserProfileUpdated", this, &RepositoryPage::RefreshView);
}

void RepositoryPage::OnBringIn() {
  CoverHall();
  RefreshView();
  Messenger::AddListener("ChangeRepositoryInfoPanel", WhileOpen(&RepositoryPage::Select));
  CallWhileOpen(&RepositoryPage::RefreshDuration, 1, 1);
  if (scrollRect) scrollRect->SetPosition(1, 1);
}
void RepositoryPage::OnDismiss() {
  if (!Tarn::TimeManager::Exist()) return;  // the program ends
  ProfileMgr::Get<RepositoryProfile>()->TryAutoSellOutdateExpiredDB();
}
void RepositoryPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

void RepositoryPage::RefreshMoney() {
  for (const auto& row : ResList.Items()) row->Refresh();
}
void RepositoryPage::RefreshView() {
  RefreshMoney();
  int count = 0;
  for (const RepositoryRes& item : Items()) UIBindingHelper::GetItem(count++, RepositoryItemList)->Fill(item);
  for (int i = count; i < RepositoryItemList.Count(); i++) RepositoryItemList.GetItem(i)->RepositoryItemActive = false;
  IsEmpty = count == 0;
  Select(SelectedIndex);
}

void RepositoryPage::Select(int index) {
  if (Items().empty()) return;
  SelectedIndex = std::clamp(index, 0, static_cast<int>(Items().size()) - 1);
  for (const auto& row : RepositoryItemList.Items()) row->IsSelect = row->PositionIndex == SelectedIndex;

  const RepositoryRes& item = Items()[SelectedIndex];
  currentItemId = item.id;
  IsCanSell = item.usage != 0;
  IsCanUse = item.usage != 0 && !item.id.starts_with("YG_");  // smoke is used in battles
  ItemInfoIcon = UIDataUtils::GetRespositoryResIcon(item.id);
  ItemInfoIconRotation = TurnOf(item.id);
  ItemInfoName = LocalizeUtils::GetResNameByResId(item.id);
  ItemInfoAmount = LanguageManager::GetLanguageColon() + LocalNumbers::Text(item.amount);
  ItemInfoDescription = LocalizeUtils::GetItemDes(CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(item.id));
  RefreshDuration();
}

/// Each kind of boost has ten numbers for its cards: "DJ_11" is the first one for gold.
static PremiumType BoostOf(const std::string& card) {
  const int number = ParseNumber<int>(card.substr(card.find('_') + 1)).value_or(0);
  return number <= 3    ? PremiumType::Exp
         : number <= 13 ? PremiumType::Gold
         : number <= 23 ? PremiumType::Attack
                        : PremiumType::Armor;
}

void RepositoryPage::RefreshDuration() {
  double left = 0;
  if (currentItemId.starts_with("VIP_")) left = ProfileMgr::Get<VipProfile>()->GetLeftTime();
  if (currentItemId.starts_with("DJ_")) left = ProfileMgr::Get<PremiumProfile>()->GetTimeLeft(BoostOf(currentItemId));
  const std::string label = LanguageManager::GetAddColonValue("LeftIn", AppendPos::Rear);
  ItemInfoDuration = left > 0 ? label + "<color=#93BFF4FF>" + Duration(left) + "</color>" : "";
}

// ---------------------------------------------------------------- selling and using

void RepositoryPage::ShowSellPage(bool sells) const {
  if (currentItemId.empty()) return;
  PageMgr::ShowPopPage("Repository_SellPage", PageParam::Hash("resId", currentItemId, "IsUse", sells));
}
void RepositoryPage::OnSellClick() { ShowSellPage(true); }

void RepositoryPage::OnUseClick() {
  if (SelectedIndex < 0 || SelectedIndex >= std::ssize(Items())) return;
  const RepositoryRes& item = Items()[SelectedIndex];
  if (item.id == "GMK_1") {
    PageMgr::ShowPopPage("PopPage_ChangeAlias");
  } else if (item.id == "GMK_2") {
    RenameTeam();
  } else if (item.usage == 1) {
    ProfileMgr::Get<RepositoryProfile>()->UseRepositoryRes(item.id, 1);
  } else {
    ShowSellPage(false);
  }
}

void RepositoryPage::RenameTeam() {
  constexpr int kFromLevel = 6;
  const auto user = UserProfile::Inst();
  if (user->Level < kFromLevel) return TipsMar::Create(LanguageManager::GetValue("LevelForTeam", kFromLevel));
  if (!user->InTeam()) return TipsMar::Create("JoinTeamTip");
  const auto team = ProfileMgr::Get<TeamProfile>();
  if (!team->CanEditTeam(user->id)) return TipsMar::Create("ChangeTeamNameFailedTip", TipsType::Warning);
  PageMgr::ShowPopPage("Team_RenamePage", PageParam::Hash("TeamName", team->TeamName, "IsBackTeam", false));
}

}  // namespace TarnGUI
