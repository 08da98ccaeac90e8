#pragma once
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "messaging/FriendSysProfile.h"
#include "ui/pages/AbstractPage.h"
#include "ui/social/friends/FriendContext.h"

namespace TarnGUI {

/// The tab that finds new friends: by their names, or those that the server proposes.
class Friend_Add : public AbstractPage {
 public:
  Property<std::string> SearchTxt;
  /// The text of the button, which counts down after each use.
  Property<std::string> RecommendTxt;
  Property<bool> IsRecommending;
  Property<bool> CanAddBatch;
  Property<bool> NoResult;
  Property<std::string> NoResultTip;
  /// Rows are hidden rather than removed.
  Collection<FriendAddContext> ResultList;
  Ref<ScrollView> scroll;
  Ref<InputField> input;

  void OnCreate() override;
  void OnBringIn() override;

  void OnEndEdit(std::string text);
  void OnTapSearch();
  void OnTapRecommend();
  void OnTapAddBatch();

  void RefreshRecommend();
  void RefreshSearchResult();
  /// Called when the list of players who have been asked changes.
  void OnFriendMyApplyListUpdate();
  /// Called when all players in the list have been asked.
  void OnAddBatchSuccess();
  void RecommendFriendCountdown();

  // ---- its steps
  void RefreshCanAddBatch();
  static void SetRecommendReason(const Ref<FriendAddContext>& row, const Ref<PlayerFriendInfo>& player);

 private:
  void ShowPlayers(FriendSysProfile::Players& players, const char* emptyTip);
  std::vector<int> WhoCanBeAsked() const;

  static constexpr int kPause = 5;  // seconds
  int recommendCountdownTime = kPause;
  bool hasFirstRecommend = false;
};

}  // namespace TarnGUI
