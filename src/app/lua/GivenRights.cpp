#include "app/lua/GivenRights.h"

#include "core/Identifys.h"
#include "engine/type/HeaderOf.h"
#include "engine/ui/controls/InputField.h"
#include "server/player/UserProfile.h"
#include "ui/pages/AbstractPage.h"

// ---------------------------------------------------------------- the game server's scripts

/// Which classes these scripts see: the longest beginning of the header's path decides. None of these leads to files,
/// connections, passwords, fingers or other scripts.
constexpr std::pair<std::string_view, bool> kHeaders[] = {
    {"", false},
    {"activities/", true},
    {"app/Utils", true},
    {"app/lua/LuaUtils", true},
    {"app/scenes/", true},
    {"app/scenes/Level0", false},
    {"app/scenes/Level1", false},
    {"battle/", true},
    {"config/", true},
    {"core/", true},
    {"core/Identifys", false},
    {"core/content/", false},
    {"core/content/About", true},
    {"core/content/GameConfig", true},
    {"core/content/Loader", true},
    {"core/content/SpriteCache", true},
    {"core/content/TextureOriginal", true},
    {"core/crypto/", false},
    {"core/data/Persistent", false},
    {"core/data/Serialize", false},
    {"core/data/TextFile", false},
    {"core/net/", false},
    {"engine/asset/Asset", true},
    {"engine/asset/Json", true},
    {"engine/asset/Xml", true},
    {"engine/audio/", true},
    {"engine/input/", true},
    {"engine/input/Input", false},
    {"engine/input/Key", false},
    {"engine/input/Played", false},
    {"engine/net/RoomCodec", true},
    {"engine/object/", true},
    {"engine/object/Destruction", false},
    {"engine/object/DeviceClock", false},
    {"engine/object/Frame", false},
    {"engine/object/Hooks", false},
    {"engine/physics/", true},
    {"engine/render/", true},
    {"engine/render/drawing/", false},
    {"engine/render/shading/", false},
    {"engine/text/", true},
    {"engine/tween/", true},
    {"engine/type/Log", true},
    {"engine/type/Object", true},
    {"engine/type/Value", true},
    {"engine/ui/", true},
    {"engine/ui/controls/InputField", false},
    {"hangar/", true},
    {"messaging/", true},
    {"messaging/AV", false},
    {"net/realtime/", true},
    {"net/realtime/Realtime", false},
    {"net/realtime/group/", false},
    {"platform/IAPFestival", true},
    {"platform/IAPProduct", true},
    {"profiles/", true},
    {"server/calls/ChestReward", true},
    {"server/calls/JsonRPC", true},
    {"server/calls/RPCCode", true},
    {"server/player/", true},
    {"server/player/StoredSettings", false},
    {"tests/", true},
    {"text/", true},
    {"ui/", true},
    {"ui/activities/news/PopPage_SharePage", false},
    {"ui/binding/BaseBinding", false},
    {"ui/lobby/PopPage_SelectServer", false},
    {"ui/lobby/PopPage_Setting", false},
    {"ui/lobby/accounts/", false},
    {"ui/pages/AccountQuestionPage", false},
    {"ui/widgets/screen/UITools", false},
};

/// Classes, methods and fields there that stay closed to them.
constexpr std::string_view kClosed[] = {
    // Tells or changes who the player is.
    "LocalUserProfile.SetToken",
    "LocalUserProfile.Token",
    "ProfileMgr.Reset",
    "Tarn.Utils.SwitchAccount",
    "UserProfile.AmazonId",
    "UserProfile.GameCenterId",
    "UserProfile.GooglePlayId",
    "UserProfile.Properties",
    "UserProfile.Reset",
    "UserProfile.SocialUserId",
    "UserProfile.id=",
    // Write files.
    "Log.OpenFile",
    "Screen.Save",
    // Turn the clock: once its time is no number, it would stay so.
    "Clock.BeginFixedStep",
    "Clock.BeginFrame",
    "Clock.EndFixedSteps",
    "Clock.SetCalendar",
    "Clock.SetLead",
    // Calls methods or sets fields by their names, also private ones.
    "Clip",
    "Component.CallEvery",
    "Component.CallLater",
    "GestureRecognizer.EventMessageName=",
    "GestureRecognizer.EventMessageTarget=",
    // Makes components: one that nobody has set up may end the client.
    "SceneObject.Add",
    // Says which tab or row was tapped, and is used as an index.
    "UIBinding.ItemContext.PositionIndex=",
    // Read texts of the content, which has its scripts as texts.
    "AssetFile",
    "AssetKind",
    "TextAsset",
    // Ends the scene that the player is in. The ways between the scenes are in `Tarn.Utils`.
    "Scenes.Load",
    "Scenes.LoadAsync",
    "Scenes.Source=",
    "Scenes.UnloadAll",
    "Scenes.UnloadAsync",
    "Task.StopUnowned",
};

/// The free functions that these scripts see, and those that Lua has for this game.
constexpr std::string_view kFunctions[] = {
    "AlphaTo",      "AnchorTo",      "Angle",      "Animate",    "Approximately",   "ColorTo",     "DeltaAngle",
    "Destroy",      "Eased",         "EndOfFrame", "Euler",      "EulerOf",         "FindObject",  "FixedStep",
    "Instantiate",  "IsTweening",    "KillTweens", "Lerp",       "LerpAngle",       "LocalMoveTo", "LocalRotateTo",
    "LookRotation", "MeasureText",   "MoveTo",     "NextFrame",  "Normal",          "Raycast",     "RaycastAll",
    "RealSeconds",  "RotateTowards", "Same",       "ScaleTo",    "ScrollTo",        "Seconds",     "SegmentHits",
    "Shake",        "SizeTo",        "Slerp",      "SmoothDamp", "SmoothDampAngle", "live",        "original",
    "override",     "require",       "wait"};

static bool IsOpen(const Type& type) {
  const std::string_view header = HeaderOf(type);
  size_t longest = 0;
  bool isOpen = false;
  for (const auto& [start, open] : kHeaders) {
    if (start.size() >= longest && header.starts_with(start)) longest = start.size(), isOpen = open;
  }
  // What derives from a closed class is closed, too.
  return (isOpen || header.empty()) && std::ranges::count(kClosed, type.Name) == 0 &&
         std::ranges::all_of(type.Bases, [](const Type::Base& base) { return IsOpen(base.Type()); });
}

static bool Names(std::span<const std::string_view> members, const Type& owner, std::string_view member) {
  if (owner.Name.empty()) return std::ranges::count(members, member) > 0;
  return std::ranges::count(members, std::string(owner.Name) + "." + std::string(member)) > 0;
}

static bool IsForGameServer(const Type& owner, std::string_view member) {
  return owner.Name.empty() ? Names(kFunctions, owner, member) : !Names(kClosed, owner, member);
}

/// What lies on a closed page, or in a field where the player types, is closed with it.
static bool IsOpen(Object& object) {
  const auto* component = dynamic_cast<Component*>(&object);
  const auto* own = component ? &component->Owner() : dynamic_cast<SceneObject*>(&object);
  for (; own; own = own->Parent().Get()) {
    const auto page = own->Get<TarnGUI::AbstractPage>();
    if ((page && !IsOpen(TypeOf(*page))) || own->Get<InputField>()) return false;
  }
  return true;
}

/// Texts that could log the player in are closed.
static bool IsOpen(std::string_view text) {
  constexpr size_t kShortest = 8;  // a shorter one could stand in any text
  const auto user = UserProfile::Inst();
  for (const std::string& secret :
       {Identifys::UserId(), Identifys::DeviceId(), user->AmazonId, user->GameCenterId, user->GooglePlayId}) {
    if (secret.size() >= kShortest && text.find(secret) != text.npos) return false;
  }
  return true;
}

// ---------------------------------------------------------------- the room's scripts

/// All that scripts of a room see.
constexpr std::string_view kBattle[] = {
    "BattlefieldMgr.AllUnits",
    "BattlefieldMgr.GameTime",
    "BattlefieldMgr.GetUnit",
    "BattlefieldMgr.InOvertime",
    "BattlefieldMgr.LeftTime",
    "MonoSingleton<BattlefieldMgr>.Exist",
    "MonoSingleton<BattlefieldMgr>.Inst",
    "MonoSingleton<TextManager>.Exist",
    "MonoSingleton<TextManager>.Inst",
    "TextManager.ShowGameInfo",
    "Unit.Camp",
    "Unit.DieCount",
    "Unit.HP",
    "Unit.HashCode",
    "Unit.IsAlive",
    "Unit.KillCount",
    "Unit.TotalHP",
    "Unit.UnitType",
};

static bool IsForBattle(const Type& owner, std::string_view member) { return Names(kBattle, owner, member); }
static bool IsForBattle(const Type& type) {
  const std::string start = std::string(type.Name) + ".";
  return std::ranges::any_of(kBattle, [&](std::string_view member) { return member.starts_with(start); }) ||
         std::ranges::any_of(type.Bases, [](const Type::Base& base) { return IsForBattle(base.Type()); });
}

// ---------------------------------------------------------------- who sees what

const ScriptRights GivenRights::GameServer{IsOpen, IsForGameServer, IsOpen, IsOpen};
const ScriptRights GivenRights::Room{IsForBattle, IsForBattle, IsOpen, IsOpen};
