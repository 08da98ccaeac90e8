#include "server/player/ProfileUtils.h"

#include "activities/MedalOfHonorProfile.h"
#include "activities/NewbieRecordProfile.h"
#include "activities/SeasonProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/content/GameConfig.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "hangar/Han.h"
#include "hangar/airfield/AirportFleet.h"
#include "messaging/MessageHandler.h"
#include "messaging/PlayerProfile.h"
#include "messaging/TeamProfile.h"
#include "platform/ConsumePoint.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/records/CareerRecordMgr.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using GA::GameAnalysis;
using Tarn::TimeManager;

/// Goes on only after a success: the player has been told of a failure by then.
static void OnSuccess(const std::string& method, const List& values, const Action<JsonRPCResult>& goOn) {
  AsyncJsonRPC::OnRequestSuccess(Client::Request(method, values), goOn);
}

// ---------------------------------------------------------------- the player himself

bool ProfileUtils::CheckPlaneUnlocked(PlaneUnlockType unlockType, int unlockArg) {
  const auto user = UserProfile::Inst();
  switch (unlockType) {
    case PlaneUnlockType::level:
      return user->Level >= unlockArg;
    case PlaneUnlockType::starNum:
      return CareerRecordMgr::Inst()->GetTotalStar() >= unlockArg;
    case PlaneUnlockType::medal:
      return std::max(ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint, user->VSPoint) >= unlockArg;
    case PlaneUnlockType::free:
      return true;
    default:
      return false;
  }
}

void ProfileUtils::LocalAddExp(int exp) {
  const auto user = UserProfile::Inst();
  user->SetExp(user->Exp + exp);
}

// ---------------------------------------------------------------- exchanges

namespace {

/// How reports call an exchange.
struct ExchangeReport {
  std::string_view From, To;
  GA::ConsumePoint Point;  // of diamonds
  const char *Source, *Use;
};
using enum GA::ConsumePoint;
constexpr ExchangeReport kExchangeReports[] = {
    {"diamond", "gold", 兑换金币, "来自钻石兑换", "兑换金币"},
    {"diamond", "darkCrystal", 兑换黑暗能量水晶, "来自钻石兑换", "兑换黑暗能量水晶"},
    {"diamond", "keyC", 兑换幸运钥匙, "来自钻石兑换", "兑换幸运钥匙"},
    {"diamond", "powerFragment", 兑换能量颗粒, "来自钻石兑换", "兑换能量颗粒"},
    {"powerFragment", "powerShard", 无, "来自能量颗粒兑换", "兑换能量水晶碎片"},
    {"powerShard", "powerCrystal", 无, "来自能量碎片兑换", "兑换能量水晶"},
    {"powerCrystal", "darkCrystal", 无, "来自能量水晶兑换", "能量水晶兑换黑暗水晶"},
    {"gold", "darkCrystal", 无, "来自金币兑换", "金币兑换兑换黑暗水晶"},
};

}  // namespace

void ProfileUtils::RequestResExchange_Store(int cfgItemId, int chunk) {
  const auto call = ResHelper::RequestPurchase("ResExchange_Store", {cfgItemId, chunk});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    const auto item = CfgDataCollection::Get<ResExchangeCfgData_Store>()->GetResExchangeItem(cfgItemId);
    const int received = item->IsPack() ? item->toAmount : chunk;
    TipsMar::Create(LanguageManager::GetValue("YouGotThe", received, LocalizeUtils::GetResNameByResId(item->toRes)),
                    TipsType::CommonBuy);
    for (const ExchangeReport& report : kExchangeReports) {
      if (report.From != item->fromRes || report.To != item->toRes) continue;
      GameAnalysis::ConsumeCurrency(report.Point, item->IsPack() ? item->fromAmount : item->PriceOf(chunk));
      GameAnalysis::GiveData(item->toRes, received, report.Source);
      GameAnalysis::GiveConsumData(item->fromRes, received, report.Use);
    }
  });
}

void ProfileUtils::RequestPurchaseStoreProp(int cfgItemId, int chunk) {
  const auto call = ResHelper::RequestPurchase("PurchaseStoreProp", {cfgItemId, chunk});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    const auto item = CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(cfgItemId);
    TipsMar::Create(LanguageManager::GetValue("YouGotThe", chunk, LocalizeUtils::GetResNameByResId(item->toRes)),
                    TipsType::CommonBuy);
    GameAnalysis::GA_PurchaseStoreItem(ResCost(item->fromRes, item->fromAmount * chunk), item->toRes);
  });
}

void ProfileUtils::RequestResExchange_LuckyCoin(int cfgItemId, int chunk) {
  const auto call = ResHelper::RequestPurchase("ResExchange_LuckyCoin", {cfgItemId, chunk});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    const auto item = CfgDataCollection::Get<ResExchangeCfgData_LuckyCoin>()->GetResExchangeItem(cfgItemId);
    const std::string name = LocalizeUtils::GetRewardName(item->toRes);
    if (const auto planeId = ChestRewardResponseItem::PlaneOf(item->toRes)) {
      Han::NotifyNewPlaneParticleReady(*planeId, false);
      AnnouncePlane(*planeId, true);
      TipsMar::Create(LanguageManager::GetValue("YouGetPlane", name), TipsType::CommonBuy);
    } else {
      TipsMar::Create(LanguageManager::GetValue("ExchangeSuccessful", name, item->toAmount), TipsType::CommonBuy);
    }

    if (item->toRes == "gold" || item->toRes == "darkCrystal") {
      GameAnalysis::GiveData(item->toRes, item->toAmount, "幸运币兑换");
    }
    GameAnalysis::GiveConsumData("coinL", item->fromAmount, "兑换道具" + name);
  });
}

// ---------------------------------------------------------------- gifts

namespace {

/// Why the server did not hand over a gift.
struct GiftRefusal {
  std::string_view Error;
  const char* Tip;
  TipsType Type;
};
constexpr GiftRefusal kGiftRefusals[] = {
    {"NeedMoreCoinF", "NotEnoughCoinF", TipsType::Common},
    {"AlreadyHasPlane", "GiveFailedTip_1", TipsType::Warning},
    {"PlaneLocked", "GiveFailedTip_2", TipsType::Warning},
    {"AlreadyHasCoat", "GiveFailedTip_3", TipsType::Warning},
};

void ShowRefusal(const std::string& error) {
  const auto* refusal = std::ranges::find(kGiftRefusals, error, &GiftRefusal::Error);
  if (refusal != std::end(kGiftRefusals)) TipsMar::Create(refusal->Tip, refusal->Type);
}

void CoatGiven(int coatId) {
  TipsMar::Create("GiveSuccessfully", TipsType::Common);
  const int price = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId)->giftPrice;
  GameAnalysis::GA_GiveCoatToOther(ResCost(CostType::coinF, price), coatId);
}

}  // namespace

void ProfileUtils::GivePlaneToOther(int planeId, int playerId) {
  OnSuccess("GivePlaneToOther", {planeId, playerId}, [=](const JsonRPCResult& result) {
    if (const Value& error = result["#GivePlaneError"]; !error.IsNone()) return ShowRefusal(error.Text());
    TipsMar::Create("GiveSuccessfully", TipsType::Common);
    const int price = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId)->GifPri;
    GameAnalysis::GA_GivePlaneToOther(ResCost(CostType::coinF, price), planeId);
  });
}

void ProfileUtils::GiveCoatToOther(int coatId, int playerId) {
  OnSuccess("GiveCoatToOther", {coatId, playerId}, [=](const JsonRPCResult& result) {
    const Value& error = result["#GiveCoatError"];
    if (error.IsNone()) return CoatGiven(coatId);
    if (error.Text() != "NoSuitPlane") return ShowRefusal(error.Text());
    // The other player does not have the plane yet.
    TarnGUI::ConfirmPage::Warn("Tip", "SentPaintingTip", "Ok", [=] {
      OnSuccess("GiveCoatToOtherAnyway", {coatId, playerId}, [=](const JsonRPCResult& answer) {
        if (const Value& refusal = answer["#GiveCoatError"]; !refusal.IsNone()) return ShowRefusal(refusal.Text());
        CoatGiven(coatId);
      });
    });
  });
}

// ---------------------------------------------------------------- other players

void ProfileUtils::ViewPlayerProfile(int playerId) {
  if (playerId == UserProfile::Inst()->id) return;
  OnSuccess("GetPlayerInfo", {playerId}, [](const JsonRPCResult& result) {
    const Dictionary& player = result["RequestUser"].Entries();
    if (player.Size() == 0 || !Han::Exist()) return;  // he may fly again by now
    const auto profile = New<PlayerProfile>(player);
    PageMgr::ShowPopPage("PopPage_Profile", {{"playerId", profile->id}, {"profile", profile}});
  });
}

void ProfileUtils::ViewPlayerTeam(int teamId) {
  if (teamId < 1) return;
  if (teamId == UserProfile::Inst()->TeamId) {
    PageMgr::ShowPopPage("Team_MyPage", {{"TeamProfile", ProfileMgr::Get<TeamProfile>()}});
    return;
  }
  OnSuccess("GetTeamInfo", {teamId}, [](const JsonRPCResult& result) {
    const Value& team = result["RequestTeam"];
    if (team.Kind() != ValueKind::Dictionary || !Han::Exist()) return;
    const auto profile = New<TeamProfile>();
    profile->LoadTeam(team.Entries(), -1);
    PageMgr::ShowPopPage("Team_TeamPage", {{"TeamProfile", profile}});
  });
}

void ProfileUtils::ViewOtherPlayerAirportFleet(int playerId, const std::string& otherPlayerAlias) {
  OnSuccess("GetPlayerAirportFleet", {playerId}, [=](const JsonRPCResult& result) {
    const Value* fleet = result.Find("#AirportFleet");
    if (fleet && Han::Exist()) AirportFleet::EnterAirportFleet_OtherPlayer(fleet->Entries(), otherPlayerAlias);
  });
}

// ---------------------------------------------------------------- planes and events

// Planes that can be won in events.
static constexpr int kMedalOfHonorPlanes[] = {108, 210, 312};
static constexpr int kNewbiePlane = 310;

bool ProfileUtils::IsSpecialPushPlane(int planeId) {
  return planeId == kNewbiePlane || std::ranges::count(kMedalOfHonorPlanes, planeId);
}
bool ProfileUtils::IsSpecialPushPlaneBlocked(int planeId) {
  if (planeId == kNewbiePlane) return !ProfileMgr::Get<NewbieRecordProfile>()->IsOutOfDate();
  return std::ranges::count(kMedalOfHonorPlanes, planeId) && !ProfileMgr::Get<MedalOfHonorProfile>()->IsOutOfDate();
}

double ProfileUtils::EndOfNewbieEvent(double registerTime, double duration) {
  const DateTime registered = TimeManager::Inst()->TimestampToClientTrustyTime(registerTime);
  return registerTime - registered.SecondsSince(TimeManager::Get00am(registered)) + duration;
}

void ProfileUtils::AnnouncePlane(int planeId, bool fromExchange) {
  const PlaneCategory category = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
  if (category != PlaneCategory::S && category != PlaneCategory::X) return;
  MessageHandler::SendLuckyChestMsg(UserProfile::Inst()->UserAlias, planeId, fromExchange);
}

// ---------------------------------------------------------------- texts

CurrencySymbol ProfileUtils::GetCurrencySymbol() {
  using namespace GameFramework;
  return GameConfig::Region() == ServerRegion::China ? CurrencySymbol::CNY : CurrencySymbol::USD;
}

std::string ProfileUtils::MakeTimePeriod(double start, double duration) {
  const DateTime first = TimeManager::Get00am(TimeManager::TimestampToLocalTime(start));
  return LocalNumbers::Dates(first, first.AddSeconds(duration));
}

int ProfileUtils::CalcVersionVal(const std::string& version) {
  unsigned value = 0;
  for (const auto part : Split(version, '.')) {
    value = value * 1000 + static_cast<unsigned>(ParseNumber<int>(part).value_or(0));
  }
  return static_cast<int>(value);
}
int ProfileUtils::CompareVersion(const std::string& a, const std::string& b) {
  return CalcVersionVal(a) - CalcVersionVal(b);
}
