#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// Another player in a list. A tap on his avatar opens his bubble.
class PlayerRow : public UIBinding::ItemContext {
 public:
  int playerId = 0;
  int teamId = 0;  // 0: none
  UIBinding::Property<std::string> BgIcon, Avatar, Alias, TeamName, TeamAvatar;

  virtual void OnTapAvatar();
};

}  // namespace TarnGUI
