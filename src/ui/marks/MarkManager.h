#pragma once
#include "core/MonoSingleton.h"
#include "engine/type/Value.h"

enum class PlaneCategory;

namespace UIMark {

class Mark;

/// Refreshes the red dots, and remembers for each player what he has seen. MarkConditions.cpp tells what waits for him,
/// MarkNovelties.cpp what has come since he last looked.
class MarkManager : public MonoSingleton<MarkManager> {
 public:
  // ---- what the player has seen: an id in a group, "task" of "MainPage"
  void SetMarkClicked(const std::string& mainKey, const std::string& id);
  bool CheckIfMarkClicked(const std::string& mainKey, const std::string& id);
  // The same for things that only VIPs get, which are never new to others.
  void SetMarkVipClicked(const std::string& mainKey, const std::string& id);
  bool CheckIfMarkVipClicked(const std::string& mainKey, const std::string& id);
  /// Called when a player is no longer VIP, so that these things are new when he becomes one again.
  void ForgetVip();
  // For groups that are new again in each period, like a day or a week.
  void SetPeriodData(const std::string& mainKey, int periodId);
  bool CheckIfMarkClicked_Period(const std::string& mainKey, int periodId);

  // ---- refresh a dot that isn't `inUpdate`: the first one with these keys
  void RefreshMark(const std::string& mainKey, const std::string& subKey);
  /// Shows or hides the dot, whatever it would decide itself.
  void RefreshMark(const std::string& mainKey, const std::string& subKey, bool active);

  // ---- what is new behind the buttons of the hangar, or waits there to be taken
  static bool MarkVisible_Single();
  static bool MarkVisible_Rank();
  static bool MarkVisible_Group();
  static bool MarkVisible_Act();
  static bool MarkVisible_Newbie();
  static bool MarkVisible_FriendApply();
  static bool MarkVisible_TeamGift();
  static bool MarkVisible_JoinTeamApply();
  /// Invitations into battle, or gifts.
  static bool HasNewMail();
  /// Frames for portraits.
  static bool MarkAvatarBox();
  /// Frames for VIPs are new again to a player who becomes VIP again.
  static bool IsNewAvatarBox(const std::string& id, int type);
  // Of the plane on the stand: equipment that the player can develop, and coats.
  static bool MarkVisible_Equip();
  static bool MarkVisible_Coat();
  // Tasks, and the tabs of their page.
  static bool MarkVisible_MainTask();
  static bool MarkVisible_DailyTask();
  static bool MarkVisible_Achieve();
  static bool MarkVisible_GrowUp();
  // The season pass, and the tabs of its page.
  static bool MarkVisible_MainHelmet();
  static bool MarkVisible_HelmetReward();
  static bool MarkVisible_HelmetTask();
  /// Whether a task is done in the weeks before `weekIndex`, or with `calcPre` false in those after it.
  static bool MarkVisible_HelmetTaskExceptMe(int weekIndex, bool calcPre);

  // ---- the activities: ActivityMarks.cpp
  /// Of one activity, by its name: "DailyFight", "GrowFund".
  static bool HasRewardToReceive(const std::string& id);
  /// Some activity has a reward, or is new.
  static bool HasAnyOAReward();
  static bool HasNewBullet();
  // The events of the first days: fund, medals and team carnival.
  static bool MarkVisible_OANewbie();
  static bool HasNewbieReward();
  static bool IsNewbieOver();

  // ---- the player has opened a mode's page
  static void SetGameSingleChecked();
  static void SetGameRankChecked();
  static void SetGameFreeFightChecked();
  /// Also marks the modes on the group's page as seen for today.
  static void SetGameGroupChecked();

  // ---- what there is to choose in the settings: commands to others in battles, and where the buttons are
  static bool IsCustomCommandChecked();
  static bool IsCustomKeyPosChecked();
  /// "command" or "keyPos"
  static void CheckSetting(const std::string& id);

  // ---- what has come since the player last looked. `Store…` is called when he looks
  /// Whether some pack of diamonds still gives more, as each does when it is first bought.
  static bool HasDiamondOffer();
  /// Lets the next such offer count as new.
  static void InitDiamondMark();
  static bool HasNewPropStore();
  static void StoreProp();
  static bool HasNewCoatStore();
  static void StoreCoat();
  static bool HasNewReposStore();
  static bool IsNewReposItem(const std::string& id);
  static void StoreRepos(const std::string& id);
  /// Of an activity, by its name: "DailyFight".
  static bool IsNewOa(const std::string& id, int periodId);
  static void StoreOa(const std::string& id, int periodId);
  /// Of this class; `None` stands for any.
  static bool HasNewCanChoosePlane(PlaneCategory cat);
  static bool IsNewCanChoosePlane(int planeId);
  static void StoreCurrentCanChoosePlanes();

  /// Seconds of game time between two refreshes of the dots that are `inUpdate`.
  float interval = 1;

  // ---- for the dots
  void Regsiter(const Ref<Mark>& mark, bool inUpdate);
  void UnRegister(const Ref<Mark>& mark, bool inUpdate);

  void Update() override;

 protected:
  void Construct() override;
  void Release() override;

 private:
  using Marks = std::vector<Weak<Mark>>;
  /// Ids by group, stored as one text.
  struct Record {
    const char* StoreKey;
    Dictionary Seen;
  };

  void SetMarkData(const std::string& mainKey, const std::string& id, Record& record);
  bool CheckIfHasData(const std::string& mainKey, const std::string& id, const Record& record);
  /// Loads the records anew when another player has logged in.
  void LoadRecords();
  static void LoadDic(Record& record);
  Ref<Mark> FindMark(const std::string& mainKey, const std::string& subKey) const;

  Marks updateList, notUpdateList;
  Record _clicked{"Mark_Clicked", {}}, _vipClicked{"Mark_VipClicked", {}};
  int _player = -1;  // whose records these are
  double lastUpdateTime = 0;
};

}  // namespace UIMark
