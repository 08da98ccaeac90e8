#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "platform/IAPProduct.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// An offer for real money.
class GiftItem : public ItemContext {
 public:
  std::string mId;  // in the store of this build
  IAP::IAPType mIapType = IAP::IAPType::None;
  /// Seconds that it lasts, if it ends.
  double mTotalTime = 0;
  Property<std::string> PackName, PackIcon, MoneyNums;
  Property<std::string> TimeLable, LimiteCount, DiscoutNum;
  Property<bool> TimeActive, LimiteActive, DiscoutActive;
  // Of offers for the team: diamonds for the player, and red packets for the others.
  Property<std::string> RewardNum_1, RewardNum_2;
  Property<bool> RewardsActive;
  /// The row is used.
  Property<bool> IsItemOut;
  /// The daily offer can't be bought again.
  Property<bool> IsTodayBuy;

  void SetItemInfo(const IAP::IAPProduct& product, const std::string& name, const std::string& icon);
  void TimeLableSet();
  void Click() override;

 private:
  std::string _primaryKey;  // its name in the game
};

class GiftPageModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<GiftItem> ItemList;
};

/// The shop's tab of packs: those of a festival, for newcomers, of the weekend, of the day and for teams.
class GiftPage : public ModelPage<GiftPageModel> {
 public:
  Ref<ScrollView> rect;

  void OnBringIn() override;
  void InitPage();
  // ---- its kinds, one after the other: each begins at a row, and gives the next free one
  int HolidayOfferSet(int index);
  int NoviceOfferSet(int index);
  int WeekendOfferSet(int index);
  int DailyOfferSet(int index);
  int TeamOfferSet(int index);

  /// Whether the shop sells it now.
  static bool IsOnOffer(const IAP::IAPProduct& product);
  /// Whether offers of this kind end.
  static bool HasEnd(IAP::IAPType type);
  /// Until the offer's end; 0 when there is none, or another festival has begun. Only holiday offers need their key.
  static double SecondsLeft(IAP::IAPType type, const std::string& primaryKey);

 private:
  int Show(IAP::IAPType type, int index);
  void SetGiftTime();
};

}  // namespace TarnGUI
