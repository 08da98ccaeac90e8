#pragma once
#include "config/events/ActivityType.h"
#include "config/tasks/RewardTaskState.h"
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

class FestivalExchangeVoucher;

namespace TarnGUI {

/// What a task gives, or what a voucher takes.
class ExchangeItemBox : public UIBinding::ItemContext {
 public:
  std::string rewardId;
  UIBinding::Property<std::string> ItemIcon, ItemNum;
  UIBinding::Property<glm::vec3> ItemScale, ItemRotation;

  void OnTapRes();
  void OnLongPress(const List& param);
};

/// Something to do in an activity: a task, a day, some hours, a voucher.
class DailyActiveItem : public UIBinding::ItemContext {
 public:
  ActivityType mActivityType{};
  Tarn::RewardTaskState mRewardTaskState{};
  int mIndex = 0;          // its number in the activity's profile
  std::string targetType;  // the kind of deeds that count: see `OARewardTaskCfgItem`
  std::string toResName;   // what the voucher gives

  /// What the player gets for a task, or pays for a voucher.
  UIBinding::Collection<ExchangeItemBox> FromItemList;
  /// What the player gets for the voucher.
  UIBinding::Collection<ExchangeItemBox> ToItemList;
  UIBinding::Property<bool> IsExchangeActivity;
  UIBinding::Property<std::string> Info, PrograssNum;
  UIBinding::Property<float> PrograssBar;
  UIBinding::Property<bool> IsPrograssActive;
  UIBinding::Property<std::string> BtnImageChange, BtnTextChange;
  /// Whether there is still something to take.
  UIBinding::Property<bool> IsReceived;

  // ---- what pages fill in
  void SetReward(const std::string& reward);
  void SetPrograss(float done, float target);
  /// `text` is a key. Without `button` and `text` the button looks as the state asks for.
  void SetState(Tarn::RewardTaskState state, const char* button = nullptr, const char* text = nullptr);
  /// Shows what a voucher takes and gives.
  void SetExchange(const Ref<FestivalExchangeVoucher>& voucher);

  /// Takes the reward, or opens the page where it can be earned.
  void Click() override;
  void GoToComplete() const;

 private:
  void Receive() const;
  void ConfirmExchange() const;
};

}  // namespace TarnGUI
