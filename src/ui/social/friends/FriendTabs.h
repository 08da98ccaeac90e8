#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/social/friends/FriendContext.h"

namespace TarnGUI {

/// The base of the tabs that show one list of `FriendSysProfile`. Players with the most medals come first.
class FriendListTab : public AbstractPage {
 public:
  Ref<ScrollView> scroll;

  void OnBringIn() override;
  virtual void Refresh() = 0;

 protected:
  /// The event that tells of changes in the list.
  virtual const char* UpdateEvent() const = 0;
};

class Friend_My : public FriendListTab {
 public:
  Property<bool> NoFriend;
  Collection<FriendContext> FriendList;

  void Refresh() override;

 protected:
  const char* UpdateEvent() const override;
};

/// Players who would like to be friends.
class Friend_Apply : public FriendListTab {
 public:
  Property<bool> NoApply;
  Collection<FriendContext> ApplyList;

  void Refresh() override;

 protected:
  const char* UpdateEvent() const override;
};

/// Others whom the player has met in battles.
class Friend_Match : public FriendListTab {
 public:
  Property<bool> NoMatch;
  Collection<FriendAddContext> MatchList;

  void OnBringIn() override;
  void Refresh() override;

 protected:
  const char* UpdateEvent() const override;

 private:
  bool isRequestRecentMatchList = false;
};

/// Others whom the player has blocked.
class Friend_Black : public FriendListTab {
 public:
  Property<bool> NoBlack;
  Collection<FriendAddContext> BlackList;

  void Refresh() override;

 protected:
  const char* UpdateEvent() const override;
};

}  // namespace TarnGUI
