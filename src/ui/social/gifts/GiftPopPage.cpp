#include "ui/social/gifts/GiftPopPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/TeamProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

enum { Friends = 1, Team = 2 };

static std::string LockTip() {
  return GameFuncMgr::IsGiveUnlocked() ? "" : LanguageManager::GetValue("GiveLockTip", GameFuncMgr::GiveLimitLev());
}

// ---------------------------------------------------------------- opening and closing

void GiftPopPage::OnCreate() { Title = LanguageManager::GetValue(TitleKey()); }

void GiftPopPage::OnBringIn() {
  TargetList.OnItemSelect += WhileOpen(&GiftPopPage::TargetList_OnItemSelect);
  Refresh();
}
void GiftPopPage::OnDismiss() { Param.Clear(); }

void GiftPopPage::Refresh() {
  _itemId = Param.GetInt(ParameterName(), _itemId);
  const auto gift = FindGift(_itemId);
  if (!gift) return;
  ShowItem(_itemId);
  CostVal = gift->Price;
  MoneyEnough = ResHelper::IsResEnough("coinF", gift->Price, false);
  Tip = LockTip();
  OnTapFriend();
}

// ---------------------------------------------------------------- who could get it

void GiftPopPage::OnTapFriend() {
  ActiveIndex = Friends;
  RefreshTargetList();
}
void GiftPopPage::OnTapTeam() {
  ActiveIndex = Team;
  RefreshTargetList();
}

void GiftPopPage::RefreshTargetList() {
  if (scroll) scroll->SetPosition(1, 1);
  const bool isTeam = ActiveIndex == Team;
  const int count = isTeam ? ListTeamMates() : ListFriends();
  HasTarget = isTeam ? UserProfile::Inst()->InTeam() : count > 0;
  NoTargetTip = LanguageManager::GetValue(isTeam ? "NoTeamTip" : "NoFriendTip");
  PageHepler::RemoveMoreoutItem(count, TargetList);
}

static Ref<GiveTargetContext> RowAt(int index, Collection<GiveTargetContext>& rows) {
  const auto row = UIBindingHelper::GetItem(index, rows);
  row->BgIcon = UIDataUtils::GetListItemBgIcon(index, false);
  return row;
}
int GiftPopPage::ListFriends() {
  int count = 0;
  for (const auto& player : ProfileMgr::Get<FriendSysProfile>()->GetFriendList()) {
    const auto row = RowAt(count++, TargetList);
    row->playerId = player->id;
    row->teamId = player->TeamId;
    row->Alias = player->UserAlias;
    row->Avatar = player->Avatar;
    row->ShowTeamAvatar = player->TeamId > 0;
    row->TeamName = player->TeamId > 0 ? player->TeamName : "";
    if (player->TeamId > 0) row->TeamAvatar = player->TeamAvatar;
  }
  return count;
}
int GiftPopPage::ListTeamMates() {
  int count = 0;
  if (!UserProfile::Inst()->InTeam()) return count;  // the profile still has his last team
  for (const auto& [playerId, member] : ProfileMgr::Get<TeamProfile>()->TeamMembers) {
    if (playerId == UserProfile::Inst()->id) continue;
    const auto row = RowAt(count++, TargetList);
    row->playerId = playerId;
    row->teamId = 0;
    row->Alias = member->UserAlias;
    row->Avatar = member->UserAvatar;
    row->ShowTeamAvatar = false;
    row->TeamName = LocalizeUtils::GetTeamTitle(static_cast<int>(member->TeamTitle));
  }
  return count;
}

// ---------------------------------------------------------------- giving

void GiftPopPage::TargetList_OnItemSelect(Ref<ItemContext> itemContext) {
  TargetList.SelectedItem = nullptr;
  const auto row = itemContext.As<GiveTargetContext>();
  if (!row) return;
  if (const std::string lock = LockTip(); !lock.empty()) return TipsMar::Create(lock);
  const auto gift = FindGift(_itemId);
  if (!gift) return;
  const std::string title = TitleKey();
  ConfirmPage::Warn(title, LanguageManager::GetValue(title + "ConfirmMsg", row->Alias.GetValue(), gift->Name), "Ok",
                    [page = Ref(this), price = gift->Price, item = _itemId, player = row->playerId] {
                      page->ConfirmGive(price, item, player);
                    });
  Hide();
}

void GiftPopPage::ConfirmGive(int needCoinF, int itemId, int playerId) {
  if (ResHelper::IsResEnough("coinF", needCoinF, false)) return Give(itemId, playerId);
  PageMgr::ShowPopPage("PopPage_NeedMoreMoney", PageParam::Hash("missingResId", "coinF", "missingResAmt", needCoinF));
}

/// The shop opens this page again when the player comes back from the plane.
void GiftPopPage::OnTapPlaneInfo() {
  const auto gift = FindGift(_itemId);
  if (!gift) return;
  PageParam look = PageParam::Hash("planeId", gift->PlaneId);
  look.Set(ParameterName(), _itemId);
  PageHepler::RedircetToBasePage("CloseUpPage", "HypermarketPage", "", gift->ShopTab, PageName, look);
  Hide();
}

// ---------------------------------------------------------------- planes

const char* PopPage_GivePlane::ParameterName() const { return "planeId"; }
const char* PopPage_GivePlane::TitleKey() const { return "GivePlane"; }
std::optional<GiftPopPage::Gift> PopPage_GivePlane::FindGift(int planeId) const {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  if (!plane) return {};
  return Gift{LocalizeUtils::GetPlaneName(planeId), plane->GifPri, planeId, "Give_PlanePage"};
}
void PopPage_GivePlane::ShowItem(int planeId) {
  PlaneName = LocalizeUtils::GetPlaneName(planeId);
  PlaneIcon = UIDataUtils::GetPlaneTexture(CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(planeId));
}
void PopPage_GivePlane::Give(int planeId, int playerId) const { ProfileUtils::GivePlaneToOther(planeId, playerId); }

// ---------------------------------------------------------------- coats

const char* PopPage_GiveCoat::ParameterName() const { return "coatId"; }
const char* PopPage_GiveCoat::TitleKey() const { return "GiveCoat"; }
std::optional<GiftPopPage::Gift> PopPage_GiveCoat::FindGift(int coatId) const {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  if (!coat) return {};
  return Gift{LocalizeUtils::GetCoatName(coatId), coat->giftPrice, coat->plane, "Give_CoatPage"};
}
void PopPage_GiveCoat::ShowItem(int coatId) {
  CoatName = LocalizeUtils::GetCoatName(coatId);
  CoatIcon = UIDataUtils::GetCoatIcon(coatId);
}
void PopPage_GiveCoat::Give(int coatId, int playerId) const { ProfileUtils::GiveCoatToOther(coatId, playerId); }

}  // namespace TarnGUI
