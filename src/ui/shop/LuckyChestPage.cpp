#include "ui/shop/LuckyChestPage.h"

#include "battle/units/stats/MatchFactorCalc.h"
#include "config/CfgDataCollection.h"
#include "config/economy/LuckyChestCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "hangar/Han.h"
#include "hangar/chests/LuckyChestManager.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "platform/Utility.h"
#include "profiles/goods/LuckyChestProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using GA::ConsumePoint, GA::GameAnalysis;

enum OncePrice { Free = 0, Half = 1, Full = 2 };

namespace {

/// What differs between the kinds.
struct Kind {
  int Once, Multi;    // the ids of their chests
  const char* Least;  // the class of plane that ten draws give at least
  const char* Box;    // the name in reports
  ConsumePoint HalfPoint, FullPoint, MultiPoint;
  int CoinsOnce, CoinsMulti;  // lucky coins that come with a draw
};
const Kind kKinds[] = {
    {1, 2, nullptr, "稀有宝箱", ConsumePoint::半价单抽稀有宝箱兑换不足金币, ConsumePoint::原价单抽稀有宝箱兑换不足金币,
     ConsumePoint::十连抽稀有宝箱兑换不足金币, 0, 0},
    {3, 4, "<color=#AB8EF5FF>A</color>", "史诗宝箱", ConsumePoint::半价单抽史诗宝箱兑换不足幸运钥匙,
     ConsumePoint::原价单抽史诗宝箱兑换不足幸运钥匙, ConsumePoint::十连抽史诗宝箱兑换不足幸运钥匙, 2, 20},
    {5, 6, "<color=#EBD43C>S</color>", "传奇宝箱", ConsumePoint::半价单抽传奇宝箱兑换不足幸运钥匙,
     ConsumePoint::原价单抽传奇宝箱兑换不足幸运钥匙, ConsumePoint::十连抽传奇宝箱兑换不足幸运钥匙, 5, 50},
};

}  // namespace

static const Kind& KindOf(int index) { return kKinds[index == 1 || index == 2 ? index : 0]; }
static Ref<LuckyChestCfgItem> ChestOf(int id) {
  const auto chest = CfgDataCollection::Get<LuckyChestCfgData>()->GetCfgItem(id);
  return chest ? chest : New<LuckyChestCfgItem>();
}

int LuckyChestPage::OnceChestId() const { return KindOf(ActiveIndex).Once; }
int LuckyChestPage::MultiChestId() const { return KindOf(ActiveIndex).Multi; }

// ---------------------------------------------------------------- opening and closing

void LuckyChestPage::OnCreate() {
  for (const char* money : {"diamond", "gold", "keyC"}) {
    const auto row = UIBindingHelper::GetItem(ResList.Count(), ResList);
    row->Init(money, true);
    row->Active = true;
    row->fromBasePage = "LuckyChestPage";
    row->Refresh();
  }
  OnceLabel = LanguageManager::GetValue("OpenNum", 1);
  MultiLabel = LanguageManager::GetValue("OpenNum", 10);
}

void LuckyChestPage::OnRefresh() {
  if (!Param.Has("index")) return;
  ActiveIndex = std::clamp(Param.GetInt("index"), 0, 2);
  Param.Remove("index");
  if (IsOpen()) Refresh(false);
}

void LuckyChestPage::OnBringIn() {
  LuckyChestManager::Inst()->EnterLuckyChestPage();
  HideGameObject = false;
  fromBasePage = Param["fromBasePage"].Text();
  Refresh(true);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&LuckyChestPage::OnUserProfileUpdate));
  RewardPlaneList.OnItemSelect += WhileOpen(&LuckyChestPage::RewardPlaneList_OnItemSelect);
}
void LuckyChestPage::OnDismiss() {
  Param.Clear();
  if (LuckyChestManager::Exist()) LuckyChestManager::Inst()->ExitLuckyChestPage();
}

void LuckyChestPage::OnShowReward(bool hideUI) { HideGameObject = hideUI; }
void LuckyChestPage::OnPurchaseFailed() {
  HideGameObject = false;
  Refresh(false);
}
void LuckyChestPage::RecordLastGotPlane(int planeId, bool isConvert) {
  Han::NotifyNewPlaneParticleReady(planeId, isConvert);
}

// ---------------------------------------------------------------- what is shown

void LuckyChestPage::Refresh(bool focusing) {
  LuckyChestManager::Inst()->FocusLuckyChest(MultiChestId(), focusing);
  const auto multi = ChestOf(MultiChestId());
  costId = multi->priceType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  OnceScale = CostIconScale = glm::vec3(MultiChestId() < 3 ? 1 : 0.3f);
  MultiCostVal = multi->priceValue;
  const char* least = KindOf(ActiveIndex).Least;
  MultiTip = least ? LanguageManager::GetValue("PlaneAtLeast", least) : "";
  OnUserProfileUpdate();
  if (scroll) scroll->SetPosition(1, 1);
  RefreshPlanes();
}

void LuckyChestPage::RefreshPlanes() {
  auto planes = CfgDataCollection::Get<LuckyChestCfgData>()->GetCoreRewardPlaneList(MultiChestId());
  std::ranges::sort(planes, std::greater());
  int count = 0;
  for (const int planeId : planes) {
    const auto row = UIBindingHelper::GetItem(count++, RewardPlaneList);
    row->planeId = planeId;
    row->PlaneName = LocalizeUtils::GetPlaneCode(planeId);
    row->PlaneIcon = UIDataUtils::GetNewPlanePicture(planeId);
    row->BgIcon = UIDataUtils::GetLuckyRewardPlaneBgIcon(MultiChestId());
    row->CatIcon = UIDataUtils::GetPlaneCategoryIcon(
        CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId), false);
    row->PlanePower = MatchFactorCalc::GetDisplayCombatPower(planeId, 0);
  }
  PageHepler::RemoveMoreoutItem(count, RewardPlaneList);
}

void LuckyChestPage::OnUserProfileUpdate() {
  CoinLNum = UserProfile::Inst()->CoinL;
  for (const auto& row : ResList.Items()) row->Refresh();
  RefreshOnce();
  MultiMoneyEnough = ResHelper::IsResEnough(costId, MultiCostVal, false);
}

static std::string Clock(double seconds) { return Tarn::TimeFormatter::ConvertToTime(static_cast<float>(seconds)); }

void LuckyChestPage::RefreshOnce() {
  CancelCalls();
  const auto draws = ProfileMgr::Get<LuckyChestProfile>();
  const auto chest = ChestOf(OnceChestId());
  double wait;
  if (draws->IsFreeNow(OnceChestId(), wait)) {
    OnceState = Free;
    OnceCostVal = 0;
    return;
  }
  OnceTip = Clock(wait);
  const bool isHalf = draws->IsHalfPriceNow(OnceChestId());
  OnceState = isHalf ? Half : Full;
  OnceCostVal = isHalf ? chest->priceValueSec : chest->priceValue;
  OnceMoneyEnough = ResHelper::IsResEnough(chest->priceType, OnceCostVal, false);
  CallWhileOpen(&LuckyChestPage::RefreshPerSec, 0, 1);
}
void LuckyChestPage::RefreshPerSec() {
  double wait;
  if (ProfileMgr::Get<LuckyChestProfile>()->IsFreeNow(OnceChestId(), wait)) return RefreshOnce();
  OnceTip = Clock(wait);
}

// ---------------------------------------------------------------- drawing

void LuckyChestPage::OnTapOnce() { Draw(false); }
void LuckyChestPage::OnTapMulti() { Draw(true); }

void LuckyChestPage::Draw(bool isMulti) {
  if (!Common::Utility::InternetReachabe()) return PageHepler::ShowDisconnectPage();
  if (HideGameObject) return;
  HideGameObject = true;
  const Kind& kind = KindOf(ActiveIndex);
  const int state = OnceState, price = isMulti ? MultiCostVal : OnceCostVal;
  const ConsumePoint point = isMulti ? kind.MultiPoint : state == Half ? kind.HalfPoint : kind.FullPoint;

  const auto report = [=, &kind, cost = ResCost(costId, price)] {
    const char* words[] = {"免费", "半价", "原价"};
    const std::string word = !isMulti ? words[state] : kind.Once == 1 ? "十连抽" : "";
    GameAnalysis::GA_LuckyChest(cost, word + kind.Box, isMulti);
    const int coins = isMulti ? kind.CoinsMulti : kind.CoinsOnce;
    if (coins > 0) GameAnalysis::GiveData("coinL", coins, (isMulti ? "十连抽" : "单抽") + std::string(kind.Box));
  };
  const auto draw = [=, &kind] {
    LuckyChestManager::Inst()->PlayOpenChestAnim();
    ProfileMgr::Get<LuckyChestProfile>()->PurchaseLuckyChest(isMulti ? kind.Multi : kind.Once, report);
  };
  PurchaseWorkflow::Inst()->StartPurchase(costId, price, point, draw, [this] { HideGameObject = false; });
}

// ---------------------------------------------------------------- what the other controls do

void LuckyChestPage::Switch(int kind) {
  ActiveIndex = kind;
  Refresh(false);
}
void LuckyChestPage::OnTapChestRare() { Switch(0); }
void LuckyChestPage::OnTapChestEpic() { Switch(1); }
void LuckyChestPage::OnTapChestLegend() { Switch(2); }

void LuckyChestPage::OnTapExchange() { PageMgr::ShowPopPage("PopPage_LuckyExchange"); }
void LuckyChestPage::OnTapRewardInfo() {
  PageMgr::ShowPopPage("PopPage_ChestRewardDetail", PageParam::Hash("id", MultiChestId()));
}
void LuckyChestPage::OnTapInfo() {
  const auto hours = [](int chest) { return ChestOf(chest)->resetInterval / 3600; };
  List values{hours(1), hours(3), ChestOf(3)->rewardNum, hours(5), ChestOf(5)->rewardNum};
  for (const PlaneCategory owned : {PlaneCategory::B, PlaneCategory::X}) {
    values.push_back(ChestRewardResponseItem::CoinsInPlaceOf(owned));
  }
  PageMgr::ShowPopPage("PopPage_InfoWithPoints",
                       PageParam::Hash("title", LanguageManager::GetValue("TopGun_Intro"), "msg",
                                       LanguageManager::GetValue("LuckyChestTips", values)));
}
void LuckyChestPage::OnTapStore() {
  if (IsFinishedBringIn()) PageHepler::RedircetToBasePage("HypermarketPage", "LuckyChestPage");
}
void LuckyChestPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageHepler::ReturnToPage(fromBasePage);
}
void LuckyChestPage::RewardPlaneList_OnItemSelect(Ref<ItemContext> row) {
  const auto plane = row.As<RewardPlaneContext>();
  if (plane) {
    PageHepler::RedircetToBasePage("CloseUpPage", "LuckyChestPage", "", "", "",
                                   PageParam::Hash("index", ActiveIndex.GetValue(), "planeId", plane->planeId));
  }
  RewardPlaneList.SelectedItem = nullptr;
}

}  // namespace TarnGUI
