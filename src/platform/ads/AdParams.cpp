/*
 * Picks the ad networks' ids and the settings asset for the running system, store and region. The
 * accessors go through ForSystem, or through ForStore where Amazon has values of its own;
 * GetParams chooses the asset by name.
 */
#include "platform/ads/AdParams.h"

#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "engine/asset/Folders.h"

using GameFramework::GameConfig, GameFramework::GameConfigExtensions, GameFramework::Platform,
    GameFramework::ServerRegion;

/// What counts on this system; nothing on a desktop.
template <class T>
static T ForSystem(const T& android, const T& iOS, const T& otherwise) {
  return Folders::Platform == "Android" ? android : Folders::Platform == "iOS" ? iOS : otherwise;
}
/// Amazon's phones have Android, too.
static std::string ForStore(const std::string& amazon, const std::string& android, const std::string& iOS) {
  // The system decides first: an Amazon build on a desktop still gets the empty text.
  return ForSystem<std::string>(GameConfig::Platform() == Platform::Amazon ? amazon : android, iOS, "");
}

// The type is spelled out because "" alone would not deduce as std::string.
std::string TapjoyParam::SdkKey() const { return ForSystem<std::string>(_androidKey, _iOSKey, ""); }
float TapjoyParam::Multiplier() const { return ForSystem(_androidMultiplier, _iOSMultiplier, 1.f); }
std::string VungleParam::AppID() const { return ForStore(_amazonAppID, _androidAppID, _iOSAppID); }
std::string VungleParam::PlacementId() const {
  return ForStore(_amazonPlacementId, _androidPlacementId, _iOSPlacementId);
}
std::string AdColonyParam::AppID() const { return ForStore(_amazonAppId, _androidAppId, _iOSAppId); }
std::string AdColonyParam::ZoonId() const { return ForStore(_amazonZoonId, _androidZoonId, _iOSZoonId); }

Ref<AdParams> AdParams::GetParams() {
  // The order matters. An Admob channel wins over store and region, and the China store gets
  // "AdParams_NoAd" even in the China region, where other stores get "AdParams_China".
  const char* name = GameConfigExtensions::IsAdmobChannel()        ? "AdParams_Admob"
                     : GameConfig::Platform() == Platform::China   ? "AdParams_NoAd"
                     : GameConfig::Region() == ServerRegion::China ? "AdParams_China"
                                                                   : "AdParams_Global";
  return Loader::ScriptableConfigLoader<AdParams>(name);
}
