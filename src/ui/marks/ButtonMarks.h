#pragma once
#include "ui/marks/Mark.h"

// The red dots on the buttons of the main page, each by the name of its button.

namespace UIMark {

/// They stay away until a new player has finished his first lessons.
class ButtonMark : public Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;

 protected:
  virtual bool IsWanted() = 0;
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
class Mark_MainTeam : public ButtonMark {
  bool IsWanted() override;
};

class Mark_MainStore : public ButtonMark {
  bool IsWanted() override;
};

}  // namespace UIMark

class Mark_FirstCharge : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainHelmet : public UIMark::ButtonMark {
  bool IsWanted() override;
};
class Mark_MainNewbie : public UIMark::ButtonMark {
  bool IsWanted() override;
};
/// Of the ways into battle: `subKey` is "Single", "Rank" or "Act".
class Mark_GameMode : public UIMark::ButtonMark {
  bool IsWanted() override;
};
/// Of the tabs of weapons. Their page knows when.
class Mark_WeaponBtn : public UIMark::Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;
};
