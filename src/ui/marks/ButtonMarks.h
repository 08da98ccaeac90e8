#pragma once
#include "ui/marks/Mark.h"

// The red dots on buttons, each by the name of its button. Those of the main page come first.

namespace UIMark {

/// Seen as long as there is a reason.
class TabMark : public Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;

 protected:
  virtual bool IsWanted() = 0;
};
/// These stay away until a new player has finished his first lessons.
class ButtonMark : public TabMark {
 public:
  using Mark::Refresh;
  void Refresh() override;
};

class Mark_MainChat : public ButtonMark {
  bool IsWanted() override;
};
class Mark_MainFriend : public ButtonMark {
  bool IsWanted() override;
};
class Mark_MainRefit : public ButtonMark {
  bool IsWanted() override;
};
class Mark_MainTask : public ButtonMark {
  bool IsWanted() override;
};
class Mark_MainTeam : public ButtonMark {
  bool IsWanted() override;
};
class Mark_Setting : public ButtonMark {
  bool IsWanted() override;
};

class Mark_MainStore : public ButtonMark {
 public:
  /// Something is new there, or waits.
  bool MarkVisible() const;

 private:
  bool IsWanted() override;
};

}  // namespace UIMark

class Mark_FirstCharge : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainAvatar : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainHelmet : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainLucky : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainNewbie : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainRepos : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_OA : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_SignIn : public UIMark::ButtonMark {
  bool IsWanted() override;
};
/// Of the ways into battle: `subKey` is "Single", "Rank" or "Act".
class Mark_GameMode : public UIMark::ButtonMark {
  bool IsWanted() override;
};

// On tabs, and on what comes after the first lessons.

class Mark_Bullet : public UIMark::TabMark {
  bool IsWanted() override;
};
class Mark_Coat : public UIMark::TabMark {
  bool IsWanted() override;
};
class Mark_MainMail : public UIMark::TabMark {
  bool IsWanted() override;
};
class Mark_OADaily : public UIMark::TabMark {
  bool IsWanted() override;
};
class Mark_OANewbie : public UIMark::TabMark {
  bool IsWanted() override;
};
class Mark_TeamGift : public UIMark::TabMark {
  bool IsWanted() override;
};
class Mark_TeamJoinApply : public UIMark::TabMark {
  bool IsWanted() override;
};
/// Of the kinds of chests: `subKey` is "Rare", "Epic" or "Legend".
class Mark_LuckyChest : public UIMark::TabMark {
  bool IsWanted() override;
};
/// Of the tabs of weapons. Their page knows when.
class Mark_WeaponBtn : public UIMark::Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;
};
