#pragma once
#include "ui/marks/Mark.h"

// The red dots on buttons, each named after its button. Those of the main page come first.

namespace UIMark {

/// A dot that is shown while `IsWanted` is true.
class TabMark : public Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;

 protected:
  virtual bool IsWanted() = 0;
};
/// A dot that stays hidden until a new player has finished his first lessons.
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
  /// Whether something in the shop is new, or waits for the player.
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
/// On the buttons that lead into battles: `subKey` is "Single", "Rank" or "Act".
class Mark_GameMode : public UIMark::ButtonMark {
  bool IsWanted() override;
};

// Dots on tabs, and on buttons that only appear after the first lessons.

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
/// On the kinds of chests: `subKey` is "Rare", "Epic" or "Legend".
class Mark_LuckyChest : public UIMark::TabMark {
  bool IsWanted() override;
};
/// On the tabs of weapons. Their page decides when it is shown.
class Mark_WeaponBtn : public UIMark::Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;
};
