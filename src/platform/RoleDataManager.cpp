/*
 * Sends the player's role data to the store's channel when his level differs from the one last
 * seen, if the channel supports the method.
 */
#include "platform/RoleDataManager.h"

#include "engine/asset/Json.h"
#include "platform/sdk/Channel.h"
#include "server/player/UserProfile.h"

int RoleDataManager::_level = 0;

void RoleDataManager::SubmitUserData() {
  constexpr const char* kMethod = "submitExtraData";
  const auto player = UserProfile::Inst();
  // std::exchange stores the new level and yields the old: from 0, a call at level 5 goes on, and
  // the next at 5 returns. The level is stored even where the method isn't supported.
  if (std::exchange(_level, player->Level) == player->Level || !Channel::Inst()->IsSupported(kMethod)) return;
  const Dictionary role{{"dataType", "3"},
                        {"roleId", std::to_string(player->id)},
                        {"roleName", player->UserAlias},
                        {"roleLevel", std::to_string(player->Level)},
                        {"serverId", "1"},
                        {"serverName", "1"},
                        {"moneyNum", std::to_string(player->Diamond())},
                        {"roleCTime", static_cast<int64_t>(player->CreateAtTimestamp)}};
  Channel::Inst()->Call(kMethod, Json::Write(role));
}
