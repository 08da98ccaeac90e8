#pragma once
#include "net/realtime/RealtimePlugin.h"
#include "ui/social/lists/ChatMessageItem.h"
#include "ui/social/lists/FakeMgr.h"

namespace TarnGUI {

/// A group that looks for players.
class GroupItem : public UIMonoContext {
 public:
  UIBinding::Property<std::string> Message, UserAvatar, TeamAvatar;
  UIBinding::Property<std::string> MemeberInfo;  // "2/4"
  UIBinding::Property<bool> IsLeft;              // somebody else's group
  UIBinding::Property<bool> JoinVisible;         // never
  UIBinding::Property<bool> HasTeam, IsVip;
  Ref<ChatHeaderInfoLayout> Layout;
  Ref<Text> Said;

  /// What a row says of this group.
  static std::string TextOf(const DisplayGroup& group);
  void SetUp(const DisplayGroup& group);
  void OnTapAvatar();
  void OnTapJoin();

  void Validate() override;

 private:
  DisplayGroup _group;
};

/// The list of groups. Rows with a long text are higher.
class FakeGroupMgr : public FakeMgr {
 public:
  Ref<SceneObject> GroupItem;  // the template of the views

  void AddFakeItem(int i, const DisplayGroup& group);

 protected:
  void Show(int index) override;
  void Hide(int index) override;

 private:
  struct Row {
    DisplayGroup Group;
    Ref<TarnGUI::GroupItem> View;
  };
  std::vector<Row> _rows;
  std::vector<Ref<TarnGUI::GroupItem>> _free;
};

}  // namespace TarnGUI
