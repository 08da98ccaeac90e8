#include "platform/GameAnalysis.h"

#include "activities/SeasonProfile.h"
#include "config/CfgDataCollection.h"
#include "core/Identifys.h"
#include "core/Invoker.h"
#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "engine/object/DeviceClock.h"
#include "engine/text/Text.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysisParams.h"
#include "platform/IAPProductCfgData.h"
#include "platform/sdk/Analytics.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

using namespace GA;
using GameFramework::GameConfig, GameFramework::ServerRegion;

bool GameAnalysis::EnableLog = false;
bool GameAnalysis::_inited = false, GameAnalysis::_hasAccount = false;
int GameAnalysis::_preLevel = 0;
[[clang::no_destroy]] std::map<std::string, int> GameAnalysis::RequestOrders;

static Ref<GameAnalysisParams> Params() { return Loader::SettingsOrDefaults<GameAnalysisParams>("GameAnalysisParams"); }

void GameAnalysis::Init() {
  if (std::exchange(_inited, true)) return;
  std::string channel = EnumName(GameConfig::Region()) + "_" + EnumName(GameConfig::Platform());
  if (!GameConfig::ChannelId().empty()) channel += "_" + GAHelper::ChannelId2Name(GameConfig::ChannelId());
  Analytics::Inst()->Start(Params()->AppId, channel);
  if (!EnableLog) Analytics::Inst()->SwitchOffLog();
}

void GameAnalysis::Login() {
  const auto service = Analytics::Inst();
  const auto player = UserProfile::Inst();
  service->SetAccount(Identifys::Anonymous(Identifys::UserId()));
  service->SetAccountName(player->UserAlias);
  service->SetLevel(player->Level);
  service->SetGameServer(GameConfig::Region() == ServerRegion::China ? "国服" : "国际服");
  _hasAccount = true;
}

void GameAnalysis::SetLevel(int level) {
  if (std::exchange(_preLevel, level) != level && _hasAccount) Analytics::Inst()->SetLevel(level);
}

// ---------------------------------------------------------------- events

void GameAnalysis::OnEvent(const std::string& eventName, Dictionary parameters, bool needAppendExtraParams) {
  if (eventName.empty() || !_hasAccount) return;
  if (needAppendExtraParams) AppendExtraParams(parameters);
  Analytics::Inst()->Report(eventName, parameters);
}
void GameAnalysis::OnCustomEvent(const std::string& eventName, const Value& arg) {
  OnCustomEventWithKey(eventName, "参数", arg, eventName != "完成每日任务");
}
void GameAnalysis::OnCustomEventWithKey(const std::string& eventName, const std::string& key, const Value& arg,
                                        bool needAppendExtraParams) {
  OnEvent(eventName, {{key, arg}}, needAppendExtraParams);
}
void GameAnalysis::OnCustomEventWithParam(const std::string& eventName, const Dictionary& parameters,
                                          bool needAppendExtraParams) {
  OnEvent(eventName, parameters, needAppendExtraParams);
}

void GameAnalysis::AppendExtraParams(Dictionary& parameters) {
  const auto player = UserProfile::Inst();
  parameters.Set("等级区间", CalcInterval(player->Level, 5));
  parameters.Set("钻石区间", CalcInterval(player->Diamond(), 1000));
  parameters.Set("金币区间", CalcInterval(player->Gold, 1000));
  parameters.Set("勋章区间", PointInterval(ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint));
}

std::string GameAnalysis::CalcInterval(int value, int step) {
  const int64_t band = value <= step ? 0 : (value - 1) / step;  // its end may be beyond the largest number
  return std::to_string(band ? band * step + 1 : 0) + "-" + std::to_string((band + 1) * step);
}

std::string GameAnalysis::PointInterval(int userPoint) {
  constexpr int kBounds[] = {0, 500, 1000, 2000, 3000, 5000, 8000, std::numeric_limits<int>::max()};
  const int* end = std::ranges::lower_bound(kBounds + 1, std::end(kBounds), userPoint);
  return std::to_string(end[-1]) + "-" + std::to_string(*end);
}

std::string GameAnalysis::GetPlayerLevel() {
  const int level = UserProfile::Inst()->Level;
  return level < 10 ? "1-9级" : level < 30 ? "10-29级" : "30-99级";
}

// ---------------------------------------------------------------- real money

/// "一捧钻石(6元)"
static std::string LabelOf(const IAP::IAPProduct& product) {
  return Format("{0}({1}元)", GAHelper::GetIAPName(product.primaryKey), product.price_CNY);
}

void GameAnalysis::ChargeRequest(const std::string& orderId, const std::string& productId) {
  const auto product = CfgDataCollection::Get<IAPProductCfgData>()->Take(productId);
  if (_hasAccount && product && product->price_CNY > 0) {
    int diamonds = 0;
    for (const IAP::IAPRes& res : product->ResList) diamonds += res.Id == "diamond" ? res.Amount : 0;
    Analytics::Inst()->ReportChargeRequest(orderId, LabelOf(*product), product->price_CNY, "CNY", diamonds,
                                           GAHelper::ChannelId2Name(GameConfig::ChannelId()));
    RequestOrders[orderId] = static_cast<int>(std::ceil(DeviceClock::Now()));
  }
  PurchaseIAP(productId);
}

void GameAnalysis::ChargeSuccess(const std::string& orderId) {
  if (!orderId.empty()) Tarn::Invoker::Inst()->Run(_ChargeSuccess(orderId));
}
Routine GameAnalysis::_ChargeSuccess(std::string orderId) {
  co_await NextFrame;
  const auto order = RequestOrders.find(orderId);
  if (order == RequestOrders.end()) co_return;
  const float rest =
      Params()->ChargeSuccessWaitingTime - static_cast<float>(std::floor(DeviceClock::Now()) - order->second);
  if (rest > 0) co_await RealSeconds(rest);
  RequestOrders.erase(orderId);
  if (_hasAccount) Analytics::Inst()->ReportChargeSuccess(orderId);
}

void GameAnalysis::PurchaseIAP(const std::string& productId) {
  const auto product = CfgDataCollection::Get<IAPProductCfgData>()->Take(productId);
  if (!product) return;
  OnCustomEvent("IAP购买", LabelOf(*product));
  GA_RewardPurchaseIAP(product);
}
void GameAnalysis::GA_RewardPurchaseIAP(const Ref<IAP::IAPProduct>& product) {
  if (!product || product->ResList.empty()) return;
  CollectGenRewardEventByTypeAndAmount("diamond", product->ResList[0].Amount, "IAP购买");
}
