#include "ui/activities/tasks/AchievementPage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/tasks/AchievementCfgData.h"
#include "core/events/Messenger.h"
#include "platform/GameAnalysis.h"
#include "profiles/records/AchievementProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

constexpr int kFinished = 0, kWaits = 1, kWorking = 2;

// ---------------------------------------------------------------- a ladder

void AchievementItem::ShowProgress(const std::string& tag, int current, int target) {
  const auto show = [&](int done, int of, const Value& named) {
    ProcessNum = LocalNumbers::Format("{0}/{1}", done, of);
    AchiInfo = LocalizeUtils::GetAchievementDesc(tag, {named});
  };
  static constexpr std::string_view equipment[] = {"Engine", "Airfoil", "Armor"};
  const auto* slot = std::ranges::find(equipment, tag);
  if (tag == "TotleFlyTime") {
    constexpr int kHour = 3600;
    show(current / kHour, target / kHour, target / kHour);
  } else if (tag == "Exp") {
    const auto& levels = CfgDataCollection::Get<ExpCfgData>();
    show(levels->GetLevel(current), levels->GetLevel(target), levels->GetLevel(target));
  } else if (slot != std::end(equipment)) {
    const int equipId = static_cast<int>(slot - equipment) + 1;
    show(current >= target, 1, LocalizeUtils::GetEquipmentName(equipId, target));
  } else if (tag == "Mission") {
    show(current >= target, 1, LocalizeUtils::GetNavalBattleMissionName(target));
  } else {
    show(current, target, target);
  }
}

bool AchievementItem::Fill(const std::string& tag) {
  const auto profile = ProfileMgr::Get<AchievementProfile>();
  const auto& table = CfgDataCollection::Get<AchievementCfgData>();
  const auto row = table->GetAchievement(profile->GetActiveAchievementId(tag));
  if (!row) return false;
  const AchievementDetail detail = profile->CalcAchievementDetail(row->id);
  AchievementId = row->id;
  AchiName = LocalizeUtils::GetAchievementName(tag);
  RewardNum = LocalNumbers::Format("x{0}", row->reward);
  ProcessBar = std::min(detail.Progress, 1.f);
  ShowProgress(tag, std::min(detail.CurrentValue, detail.TargetValue), detail.TargetValue);

  constexpr int kAllStars = 3;
  const bool isLast = table->IsLastAchievementWithSameTag(row->id);
  const bool isReached = detail.State != AchievementState::Working;
  StarNum = isLast && isReached ? kAllStars : profile->GetStarNum(tag);
  OpreateActive = detail.State == AchievementState::WaitReceive          ? kWaits
                  : detail.State == AchievementState::Received && isLast ? kFinished
                                                                         : kWorking;
  return true;
}

static void ShowReward(int achievementId) {
  const auto row = CfgDataCollection::Get<AchievementCfgData>()->GetAchievement(achievementId);
  if (!row || !PageMgr::IsPageActice("Task_AchievePage")) return;
  const std::vector<ChestRewardResponseItem> rewards{{.resId = "diamond", .amount = row->reward}};
  GA::GameAnalysis::GA_RecieveAchievement(achievementId, row->reward);
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
}

void AchievementItem::RewardClick() {
  if (OpreateActive != kWaits) return;
  OpreateActive = kWorking;
  AchievementPage::CurrentReceiveItemIndex = PositionIndex;
  const auto call = Client::Request("ReceiveAchievmentReward", {AchievementId});
  call.Then([self = Ref(this), id = AchievementId](const JsonRPCResult& result) {
    if (result.Success()) {
      ShowReward(id);
    } else if (self->AchievementId == id) {
      self->OpreateActive = kWaits;
    }
  });
}

// ---------------------------------------------------------------- the page

void AchievementPage::OnBringIn() {
  _place = 0;
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&AchievementPage::UpdatePage));
  UpdatePage();
}
void AchievementPage::OnDismiss() { CurrentReceiveItemIndex = -1; }
void AchievementPage::UpdatePage() {
  if (Owner().Active()) Run(MakeList());
}

Routine AchievementPage::MakeList() {
  auto& list = StandardModel->ItemList;
  int count = 0;
  for (const std::string& tag : CfgDataCollection::Get<AchievementCfgData>()->GetAllAchievementTag()) {
    if (UIBindingHelper::GetItem(count, list)->Fill(tag)) count++;
  }
  PageHepler::RemoveMoreoutItem(count, list);
  if (!grid) co_return;
  co_await EndOfFrame;  // until the rows have their places

  const auto rows = list.Items();
  const auto waits = [](const Ref<AchievementItem>& row) { return row->OpreateActive == kWaits; };
  // If the row whose reward was just taken has another one, the list stays there.
  const auto taken = list.GetItem(CurrentReceiveItemIndex);
  if (taken && waits(taken)) co_return;
  const auto first = std::ranges::find_if(rows, waits);
  if (first != rows.end()) _place = static_cast<int>(first - rows.begin());
  const auto last = static_cast<float>(std::max(list.Count() - 1, 1));
  grid->SetPosition(1, 1 - static_cast<float>(_place) / last);
}

}  // namespace TarnGUI
