#include "ui/activities/rewards/PopPage_ShowReward.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "core/Invoker.h"
#include "engine/tween/Animate.h"
#include "engine/type/Type.h"
#include "engine/ui/layout/FlowGroup.h"
#include "hangar/chests/LuckyChestManager.h"
#include "platform/GameAnalysis.h"
#include "ui/UIDataUtils.h"
#include "ui/activities/pass/Helmet_RewardPage.h"
#include "ui/activities/signin/DailySignPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/shop/LuckyChestPage.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

void GotRewardContext::OnLongPress(const List& param) {
  constexpr float kLong = 0.4f;  // seconds, after which the cell doesn't take it for a tap
  const auto show = [=, self = Ref(this)] {
    if (FindOpenPage<PopPage_ShowReward>()) RewardPreview::ShowBubbleOfAny(self->Target->resId, param);
  };
  Tarn::Invoker::Inst()->CancelInvokeEvent(_bubble);
  if (param.empty() || param[0] != 1) return show();
  _bubble = Tarn::Invoker::Inst()->InvokeDelayRealTime(show, kLong);
}
void GotRewardContext::OnTap() {
  if (const auto page = FindOpenPage<PopPage_ShowReward>()) page->OnTapClose();
}

void PopPage_ShowReward::OnBringIn() {
  if (scroll) scroll->SetPosition(1, 1);
  Active = true;
  if (FindOpenPage<LuckyChestPage>()) {
    fromLucky = true;
    PageMgr::HideAllPopPage();
    if (!Param.Get("hasPlane", false)) {
      Active = false;
      Run(CheckIsChestAnimOver());
    }
  }
  if (!Param.Has("rewardList")) return;
  const auto rewards = Param["rewardList"].As<Rewards>();
  RefreshViewSize(static_cast<int>(rewards.size()));
  LoadRewards(rewards);
  Run(PlayAnim());
}

void PopPage_ShowReward::OnFinishBringIn() {
  const bool chestOpens = LuckyChestManager::Exist() && LuckyChestManager::Inst()->IsOpening();  // with its own sound
  if (!chestOpens) UnitsAudioHelper::PlayeUIClip("Yougot");
}

void PopPage_ShowReward::OnTapClose() {
  if (!Active) return;
  if (showInQueue && isTweening) {
    showInQueue = false;
    return;
  }
  const auto chests = fromLucky && LuckyChestManager::Exist() ? LuckyChestManager::Inst() : nullptr;
  if (chests) chests->FocusLuckyChest(chests->currentChestId, false);
  Hide();
}

void PopPage_ShowReward::OnFinishDismiss() {
  Param.Clear();
  if (const auto page = FindOpenPage<DailySignPage>()) page->OnReceiveTodayReward();
  if (const auto page = FindOpenPage<Helmet_RewardPage>()) page->OnPlayTickAni();
  if (fromLucky) LuckyChestManager::ShowLuckyChestPage();
  fromLucky = showInQueue = isTweening = false;
}

// ---------------------------------------------------------------- the rewards

void PopPage_ShowReward::RefreshViewSize(int count) {
  constexpr int kAcross = 5;
  constexpr float kCell = 200, kEdge = 30;
  const int rows = (count + kAcross - 1) / kAcross;
  const glm::vec2 size = rows <= 1 ? size_1 : rows == 2 ? size_2 : rows == 3 ? size_3 : size_4;
  BgSize = size;
  ViewSize = rows > 3 ? size - glm::vec2(0, kEdge) : size;
  if (!scroll || !scroll->Content) return;
  float height = size.y;
  if (const auto flow = scroll->Content->Get<FlowGroup>(); flow && rows > 3) {
    const float gap = flow->Spacing->y;
    height = (gap + kCell) * static_cast<float>(rows) + flow->Padding->Top + flow->Padding->Bottom - gap;
  }
  scroll->Content->Get<Box>()->SetSizeKeepAnchors(1, height);
}

void PopPage_ShowReward::LoadRewards(const Rewards& rewards) {
  const auto source = Param.Get<std::string>("detail", "");
  const bool isTold = source == "运营活动" || source == "每日签到";
  const bool isConverted = Param.Get("Convert", false) && isTold;
  showInQueue = Param.Get("needAnim", true);
  int count = 0;
  for (const auto& reward : rewards) {
    const auto row = UIBindingHelper::GetItem(count++, RewardList);
    row->Target->Fill(reward.resId, reward.amount);
    row->Amt = reward.amount;
    row->IsConver = false;
    const bool isPlane = ChestRewardResponseItem::PlaneOf(reward.resId).has_value();
    if (isPlane ? isConverted : isTold && reward.extra == 1) ShowConverted(*row, reward.resId, source);
    row->ShowContent = !showInQueue;
    row->Active = true;
  }
  while (count < RewardList.Count()) RewardList.GetItem(count++)->Active = false;
}

void PopPage_ShowReward::ShowConverted(GotRewardContext& row, const std::string& resId, const std::string& source) {
  const int coins = ChestRewardResponseItem::CoinsInPlaceOf(resId);
  row.IsConver = coins > 0;
  row.ConvertNum = coins;
  const auto planeId = ChestRewardResponseItem::PlaneOf(resId);
  if (!planeId) return;
  const PlaneCategory category = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(*planeId);
  GA::GameAnalysis::GiveData("coinL", coins, EnumName(category) + "级飞机转换来自" + source);
}

// ---------------------------------------------------------------- how they appear

Routine PopPage_ShowReward::PlayAnim() {
  isTweening = true;
  co_await Until([this] { return Active.Value; });
  if (mask) AlphaTo(mask, mask->Color->a, fadeInTime_mask).From(0.f).RealTime();
  if (scroll) {
    SceneObject& view = scroll->Owner();
    ScaleTo(&view, glm::vec3(1), fadeInTime_scroll)
        .From(glm::vec3(startScale_scroll))
        .Ease(scaleEase_scroll)
        .RealTime();
    if (cg) AlphaTo(cg, 1, fadeInTime_scroll).From(0.f).Ease(fadeInEase_scroll).RealTime();
  }
  co_await RealSeconds(fadeInTime_scroll);
  for (const auto& row : RewardList.Items()) {
    row->ShowContent = true;
    if (showInQueue && row->Active.Value) co_await RealSeconds(rewardAppearInterval);
  }
  isTweening = showInQueue = false;
}

Routine PopPage_ShowReward::CheckIsChestAnimOver() {
  co_await Until([] { return !LuckyChestManager::Exist() || !LuckyChestManager::Inst()->IsOpening(); });
  co_await RealSeconds(waitTime);
  Active = true;
}

}  // namespace TarnGUI
