#include "net/realtime/RealtimeHelper.h"

#include "activities/SeasonProfile.h"
#include "app/Utils.h"
#include "app/scenes/AppSettings.h"
#include "app/scenes/TempData.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/stats/MatchFactorCalc.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/modes/GameModeTimeCfgData.h"
#include "config/planes/PlaneCategory.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Identifiers.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/ParameterKey.h"
#include "net/realtime/group/RealtimeParams.h"
#include "platform/Utility.h"
#include "profiles/Sortie.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "profiles/planes/TechnologyProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "server/regions/ServerConfig.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"

using GameFramework::GameConfig;

bool RealtimeHelper::IsInGroup() { return bool(RealtimePlugin::Group); }

// ---------------------------------------------------------------- into a group

static uint8_t MeetsAIOnly() { return UserProfile::Inst()->Level <= RealtimeHelper::AIOnlyLevel; }

static Future<GroupResult> Blocking(const Future<GroupResult>& result) {
  // A player who has waited out his bad reputation may come. The game server gives back what is due when it is asked.
  ProfileMgr::Get<ReputationProfile>()->RefreshReputationValue();
  return TarnGUI::BehindCover(result);
}

Future<GroupResult> RealtimeHelper::GroupAutoMatch(GameMode gameMode, int playEntry,
                                                   std::optional<TerrainName> terrainName, int gameTime,
                                                   bool autoStart) {
  if (!GameModeHelper::IsOnlineMode(gameMode)) throw ArgumentError(EnumName(gameMode) + " Not Support");
  // The hangar opens the page of this mode afterwards.
  if (autoStart) TempData::Inst()->Put("LastEnterMode", EnumName(gameMode));

  using Key = ParameterKey;
  const auto params = RealtimeParams::GetParams();
  const auto& times = CfgDataCollection::Get<GameModeTimeCfgData>();
  const int mode = static_cast<int>(gameMode), quick = static_cast<int>(GameMode::REALTIME_VER_QuickMatch);
  const TerrainName terrain = terrainName ? *terrainName : Tarn::Utils::GenerateRandomTerrain(gameMode);
  const auto properties = std::make_shared<Dictionary>(Dictionary{
      {Key::C0, params->MatchVersion},
      {Key::C1, mode},
      {Key::GroupQueryLimit, GameModeHelper::GetGroupQueryLimit(gameMode)},
      {Key::MaxMatchOpponentCount, Random::Range(5, 8)},
      {Key::GroupIsVisible, false},
      {Key::GameMode, mode},
      {CloudMsgKey::GameTime, gameTime == 0 ? times->GetGameTime(gameMode) : gameTime},
      {CloudMsgKey::OvertimeTime, times->GetGameOverTime(gameMode)},
      {CloudMsgKey::Terrain, static_cast<uint8_t>(terrain)},
      {Key::GameVersion, GameConfig::Version()},
  });
  if (playEntry < GroupRoom) properties->Add(Key::AIOnly, MeetsAIOnly());
  // Versus groups also meet those that take any such mode.
  const char* const filter =
      GameModeHelper::IsPVPMode(gameMode) ? "C0 = {0} AND (C1 = {1} OR C1 = {2})" : "C0 = {0} AND C1 = {1}";
  properties->Add(Key::GroupQueryData, Format(filter, params->MatchVersion, mode, quick));

  const auto create = autoStart ? &RealtimeClient::ConnectToRealtimeAndCreateGroupAndStartMatchAsync
                                : &RealtimeClient::ConnectToRealtimeAndCreateGroupAsync;
  const auto size = static_cast<uint8_t>(GameModeHelper::GetGroupMaxPlayerCount(gameMode));
  return Blocking(create(params->BestServerAddress(), params->Port, NewIdentifier(), size, properties,
                         GetPlayerProperties(gameMode, playEntry, autoStart)));
}

Future<GroupResult> RealtimeHelper::GroupAutoMatch() {
  auto mode = static_cast<GameMode>(
      ProfileMgr::Prefs().GetInt("LastSelectTeamMode", static_cast<int>(GameMode::REALTIME_VER_2V2)));
  const auto isOpen = [](GameMode wanted) { return Sortie{wanted}.Lock() == ModeLock::None; };
  if (mode == GameMode::REALTIME_FREE_FLIGHT || !isOpen(GameMode::REALTIME_VER_2V2)) {
    mode = GameMode::REALTIME_PRACTICE_1V1;
  } else if (!GameModeHelper::IsOnlineMode(mode) || !isOpen(mode)) {
    mode = GameMode::REALTIME_VER_2V2;
  }
  return GroupAutoMatch(mode, GroupRoom, {}, 0, false);
}

Future<GroupResult> RealtimeHelper::FreeFightMatch() {
  constexpr auto mode = GameMode::REALTIME_FREE_FLIGHT;
  const auto& prefs = ProfileMgr::Prefs();
  const int time = prefs.GetInt("LastSelectGameTime", CfgDataCollection::Get<GameModeTimeCfgData>()->GetGameTime(mode));
  const auto terrain = static_cast<TerrainName>(
      prefs.GetInt("LastSelectTerrain", static_cast<int>(Tarn::Utils::GenerateRandomTerrain(mode))));
  return GroupAutoMatch(mode, GroupRoom, terrain, time, false);
}

Future<GroupResult> RealtimeHelper::GroupQuikMatch() {
  using Key = ParameterKey;
  constexpr auto mode = GameMode::REALTIME_VER_QuickMatch;
  constexpr uint8_t kSize = 4;
  const auto params = RealtimeParams::GetParams();
  const auto properties = std::make_shared<Dictionary>(Dictionary{
      {Key::C0, params->MatchVersion},
      {Key::C1, static_cast<int>(mode)},
      {Key::GroupIsVisible, false},
      {Key::QuickMatch, true},
      {Key::GameMode, static_cast<int>(mode)},
      {Key::GameVersion, GameConfig::Version()},
      {Key::AIOnly, MeetsAIOnly()},
  });
  return Blocking(RealtimeClient::ConnectToRealtimeAndCreateGroupAndStartMatchAsync(
      params->BestServerAddress(), params->Port, NewIdentifier(), kSize, properties,
      GetPlayerProperties(mode, QuickMatch, true)));
}

Future<GroupResult> RealtimeHelper::JoinGroupMatch(const std::string& groupId, GameMode gameMode, int position,
                                                   const std::vector<int>& alternativePositions) {
  return JoinGroupMatch(RealtimeParams::GetParams()->BestServerAddress(), groupId, gameMode, position,
                        alternativePositions);
}
Future<GroupResult> RealtimeHelper::JoinGroupMatch(const std::string& address, const std::string& groupId,
                                                   GameMode gameMode, int position,
                                                   const std::vector<int>& alternativePositions) {
  const auto player = GetPlayerProperties(gameMode, GroupRoom, true);
  if (position != -1) player->Add(ParameterKey::GroupPreferredPosition, position);
  if (!alternativePositions.empty()) {
    player->Add(ParameterKey::GroupAlternativePositions, ToValue(alternativePositions));
  }
  return Blocking(
      RealtimeClient::ConnectToRealtimeAndJoinGroupAsync(address, RealtimeParams::GetParams()->Port, groupId, player));
}

void RealtimeHelper::SubscribeGroupList() {
  // On the way to another server the player would lose his group.
  if (IsInGroup()) return RealtimePlugin::SubscribeGroupList(true);
  const auto params = RealtimeParams::GetParams();
  RealtimeClient::ConnectToRealtimeAsync(params->BestServerAddress(), params->Port).Then([](bool connected) {
    if (connected) RealtimePlugin::SubscribeGroupList(true);
  });
}

// ---------------------------------------------------------------- alone

void RealtimeHelper::OfflineMode(GameMode gameMode, std::optional<TerrainName> terrainName,
                                 DictionaryRef groupProperties) {
  if (IsInGroup()) return TipsMar::Create("AlreadyInGroupRoom");
  if (!Common::Utility::InternetReachabe()) return TarnGUI::PageHepler::ShowDisconnectPage();
  const auto rooms = RealtimeClient::Rooms();
  // The hangar opens the page of this mode afterwards.
  if (gameMode != GameMode::TUTORIAL) TempData::Inst()->Put("LastEnterMode", EnumName(gameMode));

  if (!groupProperties) groupProperties = std::make_shared<Dictionary>();
  const TerrainName terrain = terrainName ? *terrainName : Tarn::Utils::GenerateRandomTerrain(gameMode);
  groupProperties->Set(CloudMsgKey::GameMode, static_cast<int>(gameMode));
  groupProperties->Set(CloudMsgKey::Terrain, static_cast<uint8_t>(terrain));
  const List players{GetPlayerProperties(gameMode, 0, true)};
  const Dictionary battle{{CloudMsgKey::GroupProperties, groupProperties}, {CloudMsgKey::ActorProperties, players}};

  GameRoomMgr::Inst()->Rematch();
  rooms->Offline = true;
  rooms->CreateRoom(
      {}, {.MostPlayers = 1, .Properties = std::make_shared<Dictionary>(Dictionary{{"OfflineData", battle}})});
}

void RealtimeHelper::OfflineMission(GameMode gameMode, int missionId, TerrainName terrainName,
                                    std::optional<LevelRaceType> race) {
  BattleContext::GameMode = gameMode;
  BattleContext::MissionIndex = missionId;
  BattleContext::SetTerrainName(terrainName);
  const auto settings = std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::MissionId, missionId}});
  if (race) {
    BattleContext::LevelRaceType = *race;
    settings->Set(CloudMsgKey::RaceType, *race);
  }
  OfflineMode(gameMode, terrainName, settings);
}

DictionaryRef RealtimeHelper::GetPlayerProperties(GameMode gameMode, int playEntry, bool autoStart) {
  const auto user = UserProfile::Inst();
  user->TakeSnapshot();  // the boosts that he tells are those of now
  const auto local = ProfileMgr::LocalUserProfile();
  const auto planes = SelectPlaneManager::GetPlaneList(gameMode, 0, PlaneCategory::None);
  std::vector<int> coats;
  for (const int plane : planes) coats.push_back(ProfileMgr::Get<CoatProfile>()->GetActiveCoat(plane));
  const int missile = local->GetActiveWeapon(WeaponType::Missile);
  const int missileGr = local->GetActiveWeapon(WeaponType::MissileGr);
  const int cannon = local->GetActiveWeapon(WeaponType::Cannon);
  const int decoy = local->GetActiveWeapon(WeaponType::Decoy);

  using Key = CloudMsgKey;
  const auto properties = std::make_shared<Dictionary>(Dictionary{
      {Key::UserId, RealtimeClient::UserId()},
      {Key::PlayerId, user->id},
      {Key::NickName, user->UserAlias},
      {Key::UserAvatar, user->UserAvatar()},
      {Key::Level, user->Level},
      {Key::Medal, ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint},
      {Key::PlaneIds, ToValue(planes)},
      {Key::CoatIds, ToValue(coats)},
      {Key::TeamId, user->TeamId},
      {Key::TeamAvatar, user->InTeam() ? ProfileMgr::Get<TeamProfile>()->TeamAvatar : std::string()},
      {Key::PlayerTag, user->PlayerTag()},
      {Key::MissileId, missile},
      {Key::MissileGrId, missileGr},
      {Key::CannonId, cannon},
      {Key::DecoyId, decoy},
      {Key::Technology, ProfileMgr::Get<TechnologyProfile>()->PruneJsonContent(planes)},
      {Key::Equipment, ProfileMgr::Get<EquipmentProfile>()->PruneJsonContent(planes)},
      {Key::Weapon, ProfileMgr::Get<WeaponProfile>()->PruneJsonContent({missile, missileGr, cannon, decoy})},
      {Key::Premium, ProfileMgr::Get<PremiumProfile>()->Snapshot().ToJson()},
      {Key::Url, ServerConfig::PathUrl("Realtime")},
      {Key::Region, EnumName(GameConfig::Region())},
      {Key::Platform, EnumName(GameConfig::Platform())},
      {Key::Channel, GameConfig::ChannelId()},
      {Key::DatabaseId, user->id},
      {Key::GameVersion, GameConfig::Version()},
      {Key::GameMode, static_cast<int>(gameMode)},
      {Key::GroupAutoStart, autoStart},
      {Key::PlayEntry, playEntry},
  });
  if (AppSettings::About) properties->Add(Key::VersionCode, AppSettings::About->VersionCode);
  SetMatchFactor(*properties, planes, coats, gameMode);
  if (user->InTeam()) properties->Add(Key::TeamName, ProfileMgr::Get<TeamProfile>()->TeamName);
  return properties;
}

void RealtimeHelper::SetMatchFactor(Dictionary& playerProperties, const std::vector<int>& planeIds,
                                    const std::vector<int>& coatIds, GameMode gameMode) {
  const int medal = ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint;
  const auto factor = [&](GameMode mode) { return MatchFactorCalc::GetMatchFactor(planeIds, coatIds, medal, mode); };
  const bool quick = gameMode == GameMode::REALTIME_VER_QuickMatch;
  const bool duel = gameMode == GameMode::REALTIME_VER_1V1 || gameMode == GameMode::REALTIME_PRACTICE_1V1;
  playerProperties.Add(CloudMsgKey::MatchFactor1, quick  ? factor(GameMode::REALTIME_VER_1V1)
                                                  : duel ? factor(gameMode)
                                                         : 0.f);
  playerProperties.Add(CloudMsgKey::MatchFactor2, quick  ? factor(GameMode::REALTIME_VER_2V2)
                                                  : duel ? 0.f
                                                         : factor(gameMode));
}
