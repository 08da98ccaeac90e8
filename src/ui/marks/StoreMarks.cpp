#include "ui/marks/StoreMarks.h"

#include "config/CfgDataCollection.h"
#include "core/time/TimeManager.h"
#include "platform/IAPFestivalGiftCfgData.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "profiles/planes/PushPlaneProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "ui/marks/MarkManager.h"

namespace UIMark {

namespace {

const auto& Purchases() { return *ProfileMgr::Get<IAPRecordProfile>(); }

int Festival() {
  const auto gift = CfgDataCollection::Get<Tarn::IAPFestivalGiftCfgData>()->GetActiveFestivalGift();
  return gift ? gift->id : 0;
}
int ThisWeek() {
  const auto clock = Tarn::TimeManager::Inst();
  return clock->WeekOfYear(clock->ClientTrustyNowTime());
}
int Today() { return Tarn::TimeManager::Inst()->ClientTrustyNowTime().DayOfYear(); }

/// Something to look at. It is new once, or once in each period.
struct Novelty {
  std::string_view Tab;
  bool (*IsThere)();
  const char* Key;
  int (*Period)() = nullptr;

  bool IsNew() const {
    if (!IsThere()) return false;
    const auto marks = MarkManager::InstAC();
    return Period ? !marks->CheckIfMarkClicked_Period(Key, Period()) : !marks->CheckIfMarkClicked("Store", Key);
  }
  void See() const {
    if (!IsThere()) return;
    const auto marks = MarkManager::InstAC();
    Period ? marks->SetPeriodData(Key, Period()) : marks->SetMarkClicked("Store", Key);
  }
};
constexpr Novelty kNovelties[] = {
    {"Diamond", &MarkManager::HasDiamondOffer, "StoreDiamondOffer", [] { return 1; }},
    {"Package", [] { return Festival() > 0; }, "StoreFestival", &Festival},
    {"Package", [] { return Purchases().HasNovicePack(); }, "Novice"},
    {"Package", [] { return Purchases().HasWeekendOffer(); }, "StoreWeek", &ThisWeek},
    {"Package", [] { return Purchases().CanReceiveDailyOffer(); }, "StoreDaily", &Today},
    {"Plane", [] { return !ProfileMgr::Get<PushPlaneProfile>()->GetCurrentPushPlanes().empty(); }, "Plane"},
};

/// What can be marked as seen while nothing is there: planes and wares have their own lists, and gifts open later.
struct Stock {
  std::string_view Tab;
  bool (*IsNew)();
  void (*See)();
};
constexpr Stock kStocks[] = {
    {"Plane", [] { return ProfileMgr::Get<PushPlaneProfile>()->HasNewPushPlane(); },
     [] { ProfileMgr::Get<PushPlaneProfile>()->CheckNewPushPlane(); }},
    {"Painting", &MarkManager::HasNewCoatStore, &MarkManager::StoreCoat},
    {"Prop", &MarkManager::HasNewPropStore, &MarkManager::StoreProp},
    {"Give",
     [] { return GameFuncMgr::IsGiveUnlocked() && !MarkManager::InstAC()->CheckIfMarkClicked("Store", "Give"); },
     [] { MarkManager::InstAC()->SetMarkClicked("Store", "Give"); }},
};

}  // namespace

bool StoreMarks::IsWaiting(std::string_view tab) { return tab == "Diamond" && Purchases().CanReceiveMonthlyCard(); }

bool StoreMarks::IsNew(std::string_view tab) {
  const auto isNew = [&](const auto& thing) { return thing.Tab == tab && thing.IsNew(); };
  return IsWaiting(tab) || std::ranges::any_of(kNovelties, isNew) || std::ranges::any_of(kStocks, isNew);
}
bool StoreMarks::IsAnyNew() {
  const auto isNew = [](const auto& thing) { return thing.IsNew(); };
  return IsWaiting("Diamond") || std::ranges::any_of(kNovelties, isNew) || std::ranges::any_of(kStocks, isNew);
}

void StoreMarks::See(std::string_view tab) {
  const auto see = [&](const auto& things) {
    for (const auto& thing : things) {
      if (thing.Tab == tab) thing.See();
    }
  };
  see(kNovelties);
  see(kStocks);
}

}  // namespace UIMark
