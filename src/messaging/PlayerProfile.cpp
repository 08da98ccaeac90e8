/*
 * Builds the view of another player from a dictionary, one key at a time. `Import` picks the
 * conversion by the type of the member and catches its own failures, so one bad value costs only
 * that member and the rest of the page still fills. The level and its progress are not read but
 * worked out from `Exp` at the end.
 */
#include "messaging/PlayerProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/data/ToStringExt.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/GameEtcProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/PlayerTagManager.h"
#include "text/InputFilter.h"

/// Reads one value. If that fails, the others are read all the same.
template <class T>
static void Import(const Dictionary& data, const char* key, T& to) {
  const Value& value = data[key];
  // A key without a value leaves the member at its default from the class.
  if (value.IsNone()) return;
  try {
    // Chosen at compile time: members that point to something with `LoadProfile` are filled in
    // place, so the pointer must be set before. The other types are assigned.
    if constexpr (requires { to->LoadProfile(""); }) {
      to->LoadProfile(ReadRecord(value));
    } else if constexpr (std::is_same_v<T, std::string>) {
      to = InputFilter::FromOthers(FromValue<std::string>(value));
    } else {
      to = FromValue<T>(value);
    }
  } catch (...) {
    // For plain values the conversion fails before the assignment, so `to` still has its old value
    // here.
    Log::CurrentException("PlayerProfile");
    Log::Error(Format("PlayerProfile : \n{0} excepted type : {1}, realType : {2}, value : {3}", key, NameOf(typeid(T)),
                      value.Kind(), ToStringExt(value)));
  }
}

// The nested profiles are created before the body runs, because `Import` loads into them. The
// leading `::` names the classes, which the members of the same name would hide.
PlayerProfile::PlayerProfile(const Dictionary& data)
    : PlaneProfile(New<::PlaneProfile>()),
      ReputationProfile(New<::ReputationProfile>()),
      GameEtcProfile(New<::GameEtcProfile>()) {
  Import(data, "id", id);
  Import(data, "UserAlias", UserAlias);
  Import(data, "UserAvatar", UserAvatar);
  Import(data, "Exp", Exp);
  Import(data, "VSPoint", VSPoint);
  Import(data, "SeasonVSPoint", SeasonVSPoint);
  Import(data, "TeamId", TeamId);
  Import(data, "TeamName", TeamName);
  Import(data, "TeamAvatar", TeamAvatar);
  Import(data, "OwnerPlanes", PlaneProfile);
  Import(data, "Reputation", ReputationProfile);
  Import(data, "GameEtc", GameEtcProfile);
  // Must follow the import of `Exp`. If that key is absent or unreadable, both results are those
  // for 0.
  const auto& levels = CfgDataCollection::Get<ExpCfgData>();
  Level = levels->GetLevel(Exp);
  ExpProgress = levels->CalcLevelProgress(Exp);
}

std::string PlayerProfile::PlayerTag() const { return PlayerTagManager::Encode(id); }
