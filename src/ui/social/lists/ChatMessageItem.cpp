#include "ui/social/lists/ChatMessageItem.h"

#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "messaging/Messages.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/BubbleManager.h"
#include "ui/widgets/buttons/TextComponentUtils.h"

namespace TarnGUI {

void ShowPlayerBubble(int playerId, const std::string& alias, int teamId) {
  if (playerId == UserProfile::Inst()->id) return;
  BubbleManager::Inst()->Show("ChatPlayerBubble", BubbleDirection::Right,
                              {{"playerId", playerId}, {"userAlias", alias}, {"teamId", teamId}});
}

// ---------------------------------------------------------------- the header

void ChatHeaderInfoLayout::Validate() {
  if (!Text) Text = Get<::Text>();
}

void ChatHeaderInfoLayout::Set(const std::string& teamName, const std::string& userAlias, int64_t time) {
  const auto fit = [this](const std::string& name, float width) {
    return TextComponentUtils::GetTextEllipsis(Text, name, width);
  };
  const std::string team = fit(teamName, MaxTeamNameWidth);
  const DateTime sent = Tarn::TimeManager::TimestampToLocalTime(static_cast<double>(time) / 1000);
  std::string header = team.empty() ? "" : "<color=#ECCA42FF>【" + team + "】</color> ";
  header += Format("{0} <color=#B2BBC8FF>{1:HH:mm:ss}</color>", fit(userAlias, MaxUserAliasWidth), sent);
  Text->Content = header;
}

// ---------------------------------------------------------------- what players say

void ChatMessageItem::Validate() {
  if (!Layout) Layout = Owner().GetInChildren<ChatHeaderInfoLayout>(true);
}

void ChatMessageItem::SetUp(const Ref<TypedMessage>& message, glm::vec2 itemSize, glm::vec2 textSize) {
  MessageItem::SetUp(message, itemSize, textSize);
  TextRect->SizeDelta = textSize;
  const auto said = message.As<ChatMessage>();
  if (!said) return;
  Message = said->TextContent;
  UserAvatar = said->SenderAvatar;
  TeamAvatar = said->SenderTeamAvatar;
  HasTeam = !said->SenderTeamAvatar.empty();
  IsVip = said->IsVip;
  IsSent = said->Sent;
  playerId = said->SenderId;
  teamId = said->SenderTeamId;
  alias = said->SenderAlias;
  Layout->Set(said->SenderTeamName, said->SenderAlias, said->ServerTimestamp);
}

void ChatMessageItem::OnTapAvatar() { ShowPlayerBubble(playerId, alias, teamId); }

// ---------------------------------------------------------------- what happens

void TeamMessageItem::SetUp(const Ref<TypedMessage>& message, glm::vec2 itemSize, glm::vec2 textSize) {
  MessageItem::SetUp(message, itemSize, textSize);
  const auto event = message.As<TeamActionMessage>();
  if (!event) return;
  constexpr size_t kTitle = 2, kMost = 3;
  List names;
  for (const Value& value : event->Params) {
    std::string name = InputFilter::FromOthers(value.Text());
    if (names.size() == kTitle) name = LocalizeUtils::GetTeamTitle(value.To(0));
    names.push_back("【" + name + "】");
  }
  while (names.size() < kMost) names.push_back("");  // a text may ask for more than the server has told
  Message = LocalizeUtils::GetTeamMessager(event->Action, names);
  static constexpr std::string_view kLosses[] = {"REFUSE", "DEMOTION", "LEFT", "KICK"};
  ImageActive = std::ranges::count(kLosses, event->Action) > 0;
}

}  // namespace TarnGUI
