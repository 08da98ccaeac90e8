#include "local/rooms/Match.h"

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/places/TerrainName.h"
#include "local/Goods.h"
#include "local/Teams.h"
#include "local/rooms/battles/BaseBattle.h"
#include "local/rooms/battles/FlagBattle.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/CustomTypes.h"

Dictionary NameCard(World& world, const Player& player) {
  using Key = CloudMsgKey;
  const int teamId = player.Keys.GetInt("TeamId");
  const Value team = teamId == 0 ? Value() : Teams::Find(world, teamId);
  Dictionary card{{Key::UserId, RealtimeClient::UserId(player.Number)},
                  {Key::PlayerId, player.Number},
                  {Key::NickName, player.Keys["UserAlias"].Text()},
                  {Key::UserAvatar, player.Keys["UserAvatar"].Text()},
                  {Key::Level, LevelOf(player)},
                  {Key::Medal, player.Keys.GetInt("SeasonVSPoint")},
                  {Key::TeamId, teamId},
                  {Key::TeamAvatar, team["TA"].Text()}};
  if (teamId != 0) card.Add(Key::TeamName, team["TN"].Text());
  return card;
}

std::unique_ptr<ServedRoom> BeginBattle(RoomServer& server, Match match) {
  CoordType::Register();  // what records of units are made of
  CustomTypes::Register();
  const auto mode = static_cast<GameMode>(match.Settings.Get<int>(CloudMsgKey::GameMode));
  const bool isAtSea = match.Settings.Get<TerrainName>(CloudMsgKey::Terrain) == TerrainName::HY;
  if (mode == GameMode::REALTIME_ACT_BDB && isAtSea) {  // where no base can stand
    match.Settings.Set(CloudMsgKey::Terrain, static_cast<uint8_t>(TerrainName::HD));
  }
  if (mode == GameMode::REALTIME_FREE_FLIGHT) return std::make_unique<FreeFlight>(server, match);
  if (GameModeHelper::IsNullCampMode(mode)) return std::make_unique<RankedBattle>(server, match);
  if (mode == GameMode::REALTIME_ACT_BDB) return std::make_unique<BaseBattle>(server, match);
  if (mode == GameMode::REALTIME_ACT_CFB) return std::make_unique<FlagBattle>(server, match);
  return std::make_unique<SideBattle>(server, match);
}
