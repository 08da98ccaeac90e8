#pragma once
#include "engine/ui/text/Text.h"
#include "ui/social/lists/MessageItem.h"

namespace TarnGUI {

/// The line above a message: the sender's team, his name and the time.
class ChatHeaderInfoLayout : public Component {
 public:
  Ref<::Text> Text;
  // Wider names end in "...".
  float MaxTeamNameWidth = 400, MaxUserAliasWidth = 400;

  /// The time is in milliseconds since 1970.
  void Set(const std::string& teamName, const std::string& userAlias, int64_t time);

  void Validate() override;
};

/// What one player says.
class ChatMessageItem : public MessageItem {
 public:
  Ref<Box> TextRect;
  Ref<ChatHeaderInfoLayout> Layout;
  UIBinding::Property<std::string> UserAvatar, TeamAvatar;
  UIBinding::Property<bool> IsVip, HasTeam;
  UIBinding::Property<bool> IsSent;
  int playerId = 0, teamId = 0;
  std::string alias;

  void SetUp(const Ref<TypedMessage>& message, glm::vec2 itemSize, glm::vec2 textSize) override;
  void OnTapAvatar();

  void Validate() override;
};

/// An event in the team.
class TeamMessageItem : public MessageItem {
 public:
  /// Whether the event is bad for somebody, like losing a title.
  UIBinding::Property<bool> ImageActive;

  void SetUp(const Ref<TypedMessage>& message, glm::vec2 itemSize, glm::vec2 textSize) override;
};

/// Opens the bubble of a player beside what was tapped; nothing for the player himself.
void ShowPlayerBubble(int playerId, const std::string& alias, int teamId);

}  // namespace TarnGUI
