#pragma once
#include <vector>

#include "server/calls/ChestRewardResponseItem.h"

/// What a claim is going to give. It is made before the call, for a plane, a coat or a frame that the player has
/// already becomes lucky coins:
///   const ClaimedReward reward("FJ_105:1");
///   AsyncJsonRPC::OnRequestSuccess(Client::Request(...), [=](const JsonRPCResult&) { reward.Show(); });
class ClaimedReward {
 public:
  explicit ClaimedReward(std::vector<ChestRewardResponseItem> items);
  /// "gold:100,coinF:5", as tables write it.
  explicit ClaimedReward(const std::string& reward) : ClaimedReward(ChestRewardResponseItem::Parse(reward)) {}

  /// A plane, a coat or a frame that the player has already.
  static bool IsOwned(const std::string& resId);

  /// Shows it to the player; the hangar will greet a new plane. `source` is for reports.
  void Show(const char* source = "运营活动", bool oneByOne = true) const;
  /// The same with a report, if he still looks at the hub of the activities.
  void ShowInHub() const;

  std::vector<ChestRewardResponseItem> Items;

 private:
  bool _hasPlane = false;  // the player already has the plane that is in it
};
