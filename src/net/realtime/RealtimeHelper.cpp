#include "net/realtime/RealtimeHelper.h"

#include "activities/SeasonProfile.h"
#include "app/Utils.h"
#include "app/content/GameConfig.h"
#include "app/scenes/AppSettings.h"
#include "app/scenes/TempData.h"
#include "config/planes/PlaneCategory.h"
#include "config/stats/MatchFactorCalc.h"
#include "core/Identifys.h"
#include "core/net/Utility.h"
#include "engine/text/Text.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "server/regions/ServerConfig.h"
#include "ui/pages/PageHepler.h"
#include "ui/progression/SelectPlaneManager.h"

using GameFramework::GameConfig;

bool RealtimeHelper::IsInGroup() { return bool(RealtimePlugin::Group); }
Future<GroupResult> RealtimeHelper::GroupAutoMatch() { return NotBuilt("RealtimeHelper.GroupAutoMatch"); }
Future<GroupResult> RealtimeHelper::FreeFightMatch() { return NotBuilt("RealtimeHelper.FreeFightMatch"); }

void RealtimeHelper::OfflineMode(GameMode gameMode, std::optional<TerrainName> terrainName,
                                 DictionaryRef groupProperties) {
  if (!Common::Utility::InternetReachabe()) return TarnGUI::PageHepler::ShowDisconnectPage();
  const auto rooms = RealtimeClient::Rooms();
  if (rooms->Connected()) rooms->Disconnect();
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

DictionaryRef RealtimeHelper::GetPlayerProperties(GameMode gameMode, int playEntry, bool autoStart) {
  const auto user = UserProfile::Inst();
  const auto local = ProfileMgr::LocalUserProfile();
  const auto planes = SelectPlaneManager::GetPlaneList(gameMode, 0, PlaneCategory::None);
  std::vector<int> coats;
  for (const int plane : planes) coats.push_back(ProfileMgr::CoatProfile()->GetActiveCoat(plane));
  const int missile = local->GetActiveWeapon(WeaponType::Missile);
  const int missileGr = local->GetActiveWeapon(WeaponType::MissileGr);
  const int cannon = local->GetActiveWeapon(WeaponType::Cannon);
  const int decoy = local->GetActiveWeapon(WeaponType::Decoy);

  using Key = CloudMsgKey;
  const auto properties = std::make_shared<Dictionary>(Dictionary{
      {Key::UserId, Identifys::UserId()},
      {Key::PlayerId, user->id},
      {Key::NickName, user->UserAlias},
      {Key::UserAvatar, user->UserAvatar()},
      {Key::Level, user->Level},
      {Key::Medal, ProfileMgr::SeasonProfile()->SeasonVSPoint},
      {Key::PlaneIds, ToValue(planes)},
      {Key::CoatIds, ToValue(coats)},
      {Key::TeamId, user->TeamId},
      {Key::TeamAvatar, user->InTeam() ? ProfileMgr::TeamProfile()->TeamAvatar : std::string()},
      {Key::PlayerTag, user->PlayerTag()},
      {Key::MissileId, missile},
      {Key::MissileGrId, missileGr},
      {Key::CannonId, cannon},
      {Key::DecoyId, decoy},
      {Key::Technology, ProfileMgr::TechnologyProfile()->PruneJsonContent(planes)},
      {Key::Equipment, ProfileMgr::EquipmentProfile()->PruneJsonContent(planes)},
      {Key::Weapon, ProfileMgr::WeaponProfile()->PruneJsonContent({missile, missileGr, cannon, decoy})},
      {Key::Premium, ProfileMgr::PremiumProfile()->Snapshot().ToJson()},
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
  if (user->InTeam()) properties->Add(Key::TeamName, ProfileMgr::TeamProfile()->TeamName);
  return properties;
}

void RealtimeHelper::SetMatchFactor(Dictionary& playerProperties, const std::vector<int>& planeIds,
                                    const std::vector<int>& coatIds, GameMode gameMode) {
  const int medal = ProfileMgr::SeasonProfile()->SeasonVSPoint;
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
