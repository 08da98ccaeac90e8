#include "ui/hud/results/GameOver_Base.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightFinishPageController.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/presentation/camera/CameraManager.h"
#include "config/CostType.h"
#include "config/DataUtil.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "engine/render/Camera.h"
#include "engine/tween/Animate.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

const Color GameOver_Base::WinColor = UIDataUtils::ConvertColor(255, 255, 99, 255);
const Color GameOver_Base::LoseColor = UIDataUtils::ConvertColor(251, 138, 96, 255);
const Color GameOver_Base::DrawColor{1, 1, 1, 1};

void GameOver_Base::OnCreate() {
  PlanePicture = UIDataUtils::GetPlanePicture(BattleContext::CurrentPlaneId);
  Btn1Label = LanguageManager::GetValue("Back");
  Btn2Label = LanguageManager::GetValue("PlayAgain");
}
void GameOver_Base::OnBringIn() {
  Animate(this, 0.f, 1.f, 0.5f, [this](float way) { _pictureWay = way; }).Ease(Ease::InOutQuad).RealTime();
}
void GameOver_Base::OnDismiss() {
  StopAllTasks();
  KillTweens(this);
  _pictureWay = 0;
  MovePicture();
}

void GameOver_Base::LateUpdate() { MovePicture(); }
void GameOver_Base::MovePicture() const {
  const auto camera = CameraManager::Exist() ? CameraManager::Inst()->CurrentCamera() : nullptr;
  if (!camera || !panel) return;
  camera->ResetProjection();
  if (_pictureWay == 0) return;
  glm::mat4 shift(1);
  shift[3].x = -_pictureWay * panel->Size().x / Get<Box>()->Size().x;
  camera->SetProjection(shift * camera->Projection());
}

// ---------------------------------------------------------------- buttons

static bool IsBusy() { return FightFinishPageController::Inst()->IsWaitingPageFinish; }

void GameOver_Base::OnTapBtn1() {
  if (!IsBusy()) Tarn::Utils::LoadToHangar();
}
void GameOver_Base::OnTapBtn2() {
  if (IsBusy()) return;
  BattleContext::SetTerrainName(Tarn::Utils::GenerateRandomTerrain(BattleContext::GameMode));
  RealtimeClient::Rooms()->LeaveRoom();
  RealtimeHelper::OfflineMode(BattleContext::GameMode, BattleContext::TerrainName());
}
void GameOver_Base::OnTapResult() {
  if (!IsBusy()) ShowGameData = !ShowGameData;
}

// ---------------------------------------------------------------- rewards

int GameOver_Base::Result(const char* key) {
  return BattleStatusMgr::BattleResult ? DataUtil::TryGetInt(BattleStatusMgr::BattleResult, key, 0) : 0;
}

static std::string Plus(int amount) { return "+" + LocalNumbers::Text(amount); }
static std::string LimitReached() {
  return "<color=#767B7FFF>" + LanguageManager::GetValue("DailyRewardLimit") + "</color>";
}

void GameOver_Base::ShowReward(int index, const std::string& icon, const std::string& name, const std::string& amount,
                               int extra, float scale) {
  const auto row = UIBindingHelper::GetItem(index, RewardList);
  row->RewardIcon = icon;
  row->RewardName = name;
  row->RewardAmount = amount;
  row->RewardExtraTip = extra >= 1 ? Plus(extra) : "";
  row->IconScale = glm::vec3(scale);
}
void GameOver_Base::ShowExp(int index, int exp, int extra) {
  ShowReward(index, UIDataUtils::GetExpIconName(), LanguageManager::GetValue("XP"), Plus(exp), extra, 1);
}
void GameOver_Base::ShowCost(int index, CostType cost, const std::string& amount, int extra, float scale) {
  ShowReward(index, UIDataUtils::GetCostSprite(cost, true), LocalizeUtils::GetRewardName(EnumName(cost)), amount, extra,
             scale);
}
int GameOver_Base::ShowCosts(int index, const std::vector<CostType>& costs, float scale) {
  for (const CostType cost : costs) {
    const int amount = Result(EnumName(cost).c_str());
    if (amount > 0) ShowCost(index++, cost, Plus(amount), 0, scale);
  }
  return index;
}

void GameOver_Base::RefreshReward(int rewardCnt, bool needTimeGap) {
  int index = rewardCnt;
  if (const int exp = Result("#originExp")) {
    const int extra = Result("#vipAddExp") + Result("#premiumAddExp");
    ShowExp(index++, exp, extra);
  }
  if (const int gold = Result("#originGold")) {
    const bool isCut = Result("#truncateGold") >= 1;
    const int extra = Result("#premiumAddGold") + Result("#vipAddGold") + Result("#matchAddGold");
    ShowCost(index++, CostType::gold, isCut ? LimitReached() : Plus(gold), isCut ? 0 : extra, 0.7f);
  }
  if (const int diamonds = Result("diamond")) {
    ShowCost(index++, CostType::diamond, diamonds >= 1 ? Plus(diamonds) : LimitReached(), 0, bigScale);
  }
  using enum CostType;
  index = ShowCosts(index, {powerFragment, powerShard, powerCrystal}, smallScale);

  if (!HideDailyMaxGold(BattleContext::GameMode)) {
    const int most = Result("#maxDailyGold");
    const int today = std::min(Result("#rewardGoldThisDay") + Result("gold"), most);
    IsLimite = true;
    RewardLimit = LocalNumbers::Format("{0}/{1}", today, most);
    RewardShare = most > 0 ? static_cast<float>(today) / static_cast<float>(most) : 0;
  }
  Run(PlayRewardAnim(index, needTimeGap));
}

bool GameOver_Base::HideDailyMaxGold(GameMode mode) {
  constexpr GameMode kWithoutLimit[] = {
      GameMode::LEVEL_RACE,           GameMode::LEVEL_RACE_X2,         GameMode::LABS_NAVAL_BATTLE,
      GameMode::REALTIME_FREE_FLIGHT, GameMode::REALTIME_PRACTICE_1V1, GameMode::REALTIME_PRACTICE_2V2};
  return std::ranges::count(kWithoutLimit, mode) > 0;
}

// ---------------------------------------------------------------- how they come in

Routine GameOver_Base::PlayRewardAnim(int count, bool needTimeGap) {
  RewardTip = count == 0 ? LanguageManager::GetValue("NoReward") : "";
  co_await Until([this] { return IsAnimationFinished; });
  if (needTimeGap) co_await RealSeconds(0.1f);
  IsAnimationFinished = false;
  const bool isLost = GameModeHelper::IsCareerMode(BattleContext::GameMode) && TitleColor.Value != WinColor;
  if (isLost) co_await RealSeconds(0.2f);

  CollectItems();
  for (const auto& item : AnimItems) item->SetToInit();
  for (const auto& item : AnimItems) co_await item->Play();
  IsAnimationFinished = true;
}
void GameOver_Base::CollectItems() { AnimItems = Owner().GetAllInChildren<GameOverRewardItemAnimation>(true); }

void GameOver_Base::FinishAnimation() {
  if (IsAnimationFinished) return;
  StopAllTasks();
  CollectItems();  // `PlayRewardAnim` may not have done so yet
  for (const auto& item : AnimItems) item->Complete();
  IsAnimationFinished = true;
}

}  // namespace TarnGUI
