#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "platform/IAPProduct.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// An offer for real money.
class GiftItem : public ItemContext {
 public:
  std::string mId;  // the product's id in the store of this build
  IAP::IAPType mIapType = IAP::IAPType::None;
  /// How many seconds the offer lasts, if it ends.
  double mTotalTime = 0;
  Property<std::string> PackName, PackIcon, MoneyNums;
  Property<std::string> TimeLable, LimiteCount, DiscoutNum;
  Property<bool> TimeActive, LimiteActive, DiscoutActive;
  // Only for team offers: diamonds for the player, and red packets for the others.
  Property<std::string> RewardNum_1, RewardNum_2;
  Property<bool> RewardsActive;
  /// The row is used.
  Property<bool> IsItemOut;
  /// Whether the daily offer was bought today, and can't be bought again.
  Property<bool> IsTodayBuy;

  void SetItemInfo(const IAP::IAPProduct& product, const std::string& name, const std::string& icon);
  void TimeLableSet();
  void Click() override;

 private:
  std::string _primaryKey;  // the product's id in the game
};

class GiftPageModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<GiftItem> ItemList;
};

/// The shop's tab of packs: for festivals, new players, weekends, each day, and teams.
class GiftPage : public ModelPage<GiftPageModel> {
 public:
  Ref<ScrollView> rect;

  void OnBringIn() override;
  void InitPage();
  // ---- shows one kind of packs, from row `index` on. Gives the next free row
  int HolidayOfferSet(int index);
  int NoviceOfferSet(int index);
  int WeekendOfferSet(int index);
  int DailyOfferSet(int index);
  int TeamOfferSet(int index);

  /// Whether the shop sells this product now.
  static bool IsOnOffer(const IAP::IAPProduct& product);
  /// Whether offers of this kind end.
  static bool HasEnd(IAP::IAPType type);
  /// Seconds until the offer ends; 0 if it doesn't, or another festival has begun. Only holiday offers need their key.
  static double SecondsLeft(IAP::IAPType type, const std::string& primaryKey);

 private:
  int Show(IAP::IAPType type, int index);
  void SetGiftTime();
};

}  // namespace TarnGUI
