#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// A seat in the group's room, and the player who has it.
class GroupRoomItem : public UIBinding::ItemContext {
 public:
  template <class T>
  using Property = UIBinding::Property<T>;

  Property<bool> Visible, HasPlayer, IsTeammate;
  Property<std::string> ItemBKG;
  Property<std::string> Avatar, PlayerName, TeamAvatar;
  Property<bool> IsReady, IsMaster;
  Property<std::string> Cannon, Missile, PlaneName;
  Property<std::string> Plane1, Plane2, Plane3;
  Property<bool> IsFree;  // whether the player can fly another plane in each life
  Property<bool> SelectPlaneBtnVisible;
  Property<bool> KickVisible;  // false, despite its name, where the player can remove this one

  /// Shows an empty seat.
  void Init(int position, bool isTeammate);
  void SetUp(const DictionaryRef& member);

  void OnTapSelectPlane();
  void OnTapKick();
  void OnTapInvite();

 private:
  int _position = 0;
  std::string _userId;
};

}  // namespace TarnGUI
