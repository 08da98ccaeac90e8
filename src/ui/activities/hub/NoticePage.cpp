#include "ui/activities/hub/NoticePage.h"

#include "activities/BulletinProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/BulletinCfgData.h"
#include "core/events/Messenger.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "server/regions/ServerConfig.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/WebPage.h"

namespace TarnGUI {

void NoticePage::OnCreate() { BtnList.OnItemSelect += {this, &NoticePage::BtnList_OnItemSelect}; }

void NoticePage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&NoticePage::RefreshContent));
  Refresh();
  const auto buttons = BtnList.Items();
  const auto last = std::ranges::find(buttons, mCurrentId, [](const auto& button) { return button->actId; });
  BtnList_OnItemSelect(last == buttons.end() ? BtnList.GetItem(0) : *last);
}

// ---------------------------------------------------------------- the list

void NoticePage::Refresh() {
  int count = 0;
  for (const auto& notice : ProfileMgr::Get<BulletinProfile>()->GetAllNeedDisplayBulletin()) {
    const auto button = UIBindingHelper::GetItem(count++, BtnList);
    button->actId = notice->id;
    button->NameLabel = LocalizeUtils::GetActivityTitle(notice->tag);
    button->TimeLable = LocalizeUtils::GetActivityTheme(notice->tag);
  }
  PageHepler::RemoveMoreoutItem(count, BtnList);
}

void NoticePage::BtnList_OnItemSelect(const Ref<ItemContext>& item) {
  const auto chosen = item.As<DailyActiveBtn>();
  if (!chosen) return;
  mCurrentId = chosen->actId;
  for (const auto& button : BtnList.Items()) button->BtnActive = button == chosen;
  BtnList.SelectedItem = nullptr;
  RefreshContent();
  constexpr int kReward = 1;
  if (IsActive != kReward) ProfileMgr::Get<BulletinProfile>()->CheckBulletin(mCurrentId);
}

void NoticePage::RefreshMark() {
  for (const auto& button : BtnList.Items()) {
    button->MarkVisible = !ProfileMgr::Get<BulletinProfile>()->IsBulletinChecked(button->actId);
  }
}

// ---------------------------------------------------------------- the notice

Ref<BulletinCfgItem> NoticePage::Chosen() const {
  return CfgDataCollection::Get<BulletinCfgData>()->GetBulletinCfgItem(mCurrentId);
}

void NoticePage::RefreshContent() {
  RefreshMark();
  const auto notice = Chosen();
  if (!notice) return;
  NoticeTitle = LocalizeUtils::GetActivityHead(notice->tag);
  Info = LocalizeUtils::GetActivitySubHead(notice->tag);
  IsActive = notice->layout == "Reward" ? 1 : notice->layout == "Promotion" ? 2 : 0;
  IsChecked = ProfileMgr::Get<BulletinProfile>()->IsBulletinChecked(notice->id);
  int count = 0;
  for (const auto& reward : ChestRewardResponseItem::Parse(notice->reward)) {
    const RewardPreview::Origin here{"MainPage", "", "DailyFilexiblePage"};
    UIBindingHelper::GetItem(count++, ItemList)->Fill(reward.resId, reward.amount, here);
  }
  PageHepler::RemoveMoreoutItem(count, ItemList);
}

void NoticePage::OnTapGet() { ProfileMgr::Get<BulletinProfile>()->CheckBulletin(mCurrentId); }

void NoticePage::OnTapDownLoad() {
  if (const auto notice = Chosen()) ShowWebPage(ServerConfig::GetPromotionUrl(notice->extra));
}

}  // namespace TarnGUI
