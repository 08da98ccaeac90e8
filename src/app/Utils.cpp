/*
 * Holds static helpers for many parts of the game: scene changes, questions about the battle, the
 * player and the camera, and conversions of texts and values. The only state kept here is the
 * random generator behind Draws, which the terrains and the random strings share. SwitchLanguage
 * goes through LoadToHangar, and SwitchAccount through LoadToLevel1.
 */
#include "app/Utils.h"

#include <charconv>
#include <chrono>

#include "app/scenes/Level3.h"
#include "battle/flow/BattleContext.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "core/Identifys.h"
#include "core/data/Extensions.h"
#include "core/time/TimeEx.h"
#include "core/time/TimeFormatter.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Random.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/text/Text.h"
#include "messaging/AV.h"
#include "messaging/MessageHandler.h"
#include "net/realtime/RealtimeClient.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"

using GameFramework::GameConfig, GameFramework::Platform, GameFramework::ServerRegion;

namespace Tarn {

/// Seeded with the time. It is separate, so that it doesn't change the random numbers that tests repeat.
static Random& Draws() {
  // Made at the first call and kept for the whole run, so later draws go on in the same sequence.
  static Random draws(static_cast<uint64_t>(std::chrono::steady_clock::now().time_since_epoch().count()));
  return draws;
}

// ---------------------------------------------------------------- scenes

void Utils::LoadToHangar() {
  // Set before the load, so that Level3 finds the value when it starts.
  Level3::NextLevel = "Level2";
  Scenes::Load("Level3");
}
void Utils::SwitchLanguage() { LoadToHangar(); }

void Utils::LoadToLevel1() {
  // What belongs to the running session ends before the scene changes, and time is resumed so that
  // a pause doesn't carry over to the login.
  AV::Logout();
  MessageHandler::Clear();
  RealtimeClient::Disconnect();
  TimeEx::ResumeTime();
  Scenes::Load("Level1");
}

void Utils::SwitchAccount(const std::string& newUserId) {
  // The id changes first, so that the login scene starts with the new user.
  Identifys::SetUserId(newUserId);
  LoadToLevel1();
}

// ---------------------------------------------------------------- the game

TerrainName Utils::GenerateRandomTerrain(GameMode gameMode) {
  if (gameMode == GameMode::REALTIME_FREE_FLIGHT) return TerrainName::HD;
  const bool isOverLand = gameMode == GameMode::REALTIME_ACT_BDB || gameMode == GameMode::REALTIME_ACT_CFB;
  const int count = isOverLand ? 5 : 6;
  const TerrainName present = BattleContext::TerrainName();
  TerrainName drawn;
  // Draws again until the terrain differs from the present one. This ends because count leaves
  // others to draw.
  do drawn = static_cast<TerrainName>(Draws().Next(0, count));
  while (drawn == present);
  return drawn;
}

float Utils::CaclTechProgress(int planeId) {
  const auto& limits = CfgDataCollection::Get<TechLimitCfgData>();
  const auto levels = ProfileMgr::Get<TechnologyProfile>()->GetTechRecordDic(planeId);
  int reached = 0, all = 0;
  for (const int id : CfgDataCollection::Get<TechCfgData>()->GetPlaneTechList(planeId)) {
    const int most = limits->GetPlaneTechnologyMaxLevel(planeId, id);
    const auto own = levels.find(id);
    const int level = own == levels.end() ? 0 : own->second;
    // A level beyond the last one is logged but counts only as the last: 3 of 5 and 7 of 5 give (3
    // + 5) / 10 = 0.8.
    if (level > most) Log::Error(Format("Technology {0} of plane {1} is beyond its last level.", id, planeId));
    reached += std::min(level, most);
    all += most;
  }
  // A plane without technologies has a sum of 0, which must not become the divisor.
  return all == 0 ? 0 : static_cast<float>(reached) / static_cast<float>(all);
}

bool Utils::IsCrystal(CostType costType) {
  // Relies on the order of CostType: whatever stands from powerFragment to darkCrystal counts as a
  // crystal, so a new value placed between them does, too.
  return costType >= CostType::powerFragment && costType <= CostType::darkCrystal;
}
bool Utils::IsCrystal(const std::string& costType) {
  const auto type = ParseEnum<CostType>(costType);
  return type && IsCrystal(*type);
}

ServerRegion Utils::GetSelectRegion() {
  switch (GameConfig::Platform()) {
    case Platform::AppStore: {
      // Without a stored choice the language decides. The other platforms don't look at the stored
      // choice at all.
      const auto usual = LanguageManager::IsChineseSimplified() ? ServerRegion::China : ServerRegion::Global;
      return static_cast<ServerRegion>(StoredSettings::Get(SelectedRegionKey, static_cast<int>(usual)));
    }
    case Platform::China:
    case Platform::Official:
      return ServerRegion::China;
    default:
      return ServerRegion::Global;
  }
}

bool Utils::IsObjInCameraView(const Ref<SceneObject>& tag, const Ref<Camera>& cam) {
  if (!tag || !cam) return false;
  const glm::vec3 at = cam->WorldToViewport(tag->Position());
  // Tests just the object's position, not its extent. It has to lie before the camera, nearer than
  // Far, and strictly inside the viewport, whose sides run from 0 to 1.
  return at.z > 0 && at.z < cam->Far && at.x > 0 && at.x < 1 && at.y > 0 && at.y < 1;
}

// ---------------------------------------------------------------- texts

std::string Utils::GetAsciiString(std::string asciiCode) {
  constexpr size_t kDigits = 5, kLength = 8;
  for (size_t at = 0; (at = asciiCode.find("&#", at)) != asciiCode.npos;) {
    unsigned code = 0;
    const char* digits = asciiCode.data() + at + 2;
    const char* end = digits + std::min(kDigits, asciiCode.size() - at - 2);
    // Fewer than five digits in a row, or a code above 65535, which one char16_t can't hold,
    // leaves the text as it is.
    if (std::from_chars(digits, end, code).ptr != digits + kDigits || code > 0xFFFF) {
      at += 2;  // no such reference
      continue;
    }
    const std::string character = ToUtf8(std::u16string(1, static_cast<char16_t>(code)));
    // In "&#20013;" the digits give 20013, and all eight characters make way for the one they
    // stand for.
    asciiCode.replace(at, kLength, character);
    // Goes on behind the inserted character, so that it isn't searched again.
    at += character.size();
  }
  return asciiCode;
}

float Utils::PercentStrToFloat(const std::string& str) {
  if (str.find('%') == str.npos) return 0;
  std::string number;
  std::ranges::copy_if(str, std::back_inserter(number), [](char c) { return c != '%' && c != ' '; });
  const double share = std::stof(number) * 0.01f;
  // "12.3%" is 0.123 here, which rounds to 12 hundredths and gives 0.12.
  return static_cast<float>(std::nearbyint(share * 100) / 100);
}

std::string Utils::SecondToMinSecFormate(float timer) { return TimeFormatter::SecondToMinSecFormate(timer); }

std::string Utils::GetRandomString(int count) {
  constexpr std::string_view kCharacters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
  constexpr int kLongest = 10'000;
  std::string text;
  // A count of 0 or less gives an empty text, and kLongest limits how much a huge count can ask
  // for.
  for (int i = 0; i < std::min(count, kLongest); i++) text += kCharacters[Draws().Next(0, kCharacters.size())];
  return text;
}

// Compares the type with each of Numbers in a fold over the comma. At most one matches; without a
// match the value stays none, which sends ConvertToType on to ConvertToBaseType.
template <class... Numbers>
static Value ToNumber(const Value& value, const std::type_info& type) {
  Value number;
  ((type == typeid(Numbers) ? void(number = FromValue<Numbers>(value)) : void()), ...);
  return number;
}
Value Utils::ConvertToType(const Value& obj, const std::type_info& type) {
  const Value number = ToNumber<int16_t, int, float, double, uint8_t, int64_t>(obj, type);
  return number.IsNone() ? ConvertToBaseType(obj, type) : number;
}

}  // namespace Tarn
