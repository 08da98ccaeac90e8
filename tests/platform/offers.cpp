#include "core/time/TimeManager.h"
#include "engine/type/Type.h"
#include "platform/ConsumePoint.h"
#include "platform/GameAnalysis.h"
#include "platform/IAPCallbackUrlCfgData.h"
#include "platform/IAPFestivalGiftCfgData.h"
#include "tests/config/GameTables.h"

TEST_CASE("payments are reported where their channel says") {
  Tarn::IAPCallbackUrlCfgData urls;
  CHECK_FALSE(urls.GetCallbackUrl("mi"));
  urls.LoadConfig(R"({"Gannet": "all", "uc": "own", "": "none"})");
  for (const auto& [channel, url] : {std::pair("uc", "own"), {"mi", "all"}, {"Baidu", "all"}, {"", "none"}}) {
    CHECK(urls.GetCallbackUrl(channel) == url);
  }
  CHECK_FALSE(urls.GetCallbackUrl("unknown"));
}

TEST_CASE("reports know what was paid for by its own name") {
  using GA::ConsumePoint, GA::GameAnalysis;
  CHECK(EnumName(ConsumePoint::购买飞机兑换不足金币) == "购买飞机兑换不足金币");
  for (const auto& [point, number] : {std::pair(GameAnalysis::GetConsumPoint("powerCrystal"), 39),
                                      {GameAnalysis::GetConsumPoint("keyC"), 47},
                                      {GameAnalysis::GetExchangePoion("powerFragment"), 46},
                                      {GameAnalysis::GetCreatConsumPoint(4), 35},
                                      {GameAnalysis::GetCreatConsumPoint(5), 47},
                                      {GameAnalysis::GetUpConsumPoint(1), 41},
                                      {GameAnalysis::GetUpConsumPoint(0), 47}}) {
    CHECK(static_cast<int>(point) == number);
  }
}

TEST_CASE_FIXTURE(GameTables, "there is a holiday offer on every day") {
  Tarn::IAPFestivalGiftCfgData offers;
  offers.LoadConfig();
  const auto scene = SceneObject::Create("clock");
  auto& time = scene->Add<Tarn::TimeManager>();
  time.UpdateTimezone(0);
  for (DateTime day(2024, 1, 1); day < DateTime(2045, 1, 1); day = day.AddDays(7)) {
    time.ResetServerTime(day.ToUnix() * 1000);
    const auto gift = offers.GetActiveFestivalGift();
    CHECK_MESSAGE((gift && gift->EndTime() > day), day.ToString());
  }
  DestroyNow(scene);
}
