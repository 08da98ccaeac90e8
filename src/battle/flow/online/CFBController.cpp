#include "battle/flow/online/CFBController.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlagMgr.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flags/FlagHierarchyKeeper.h"
#include "battle/units/flags/FlagLightBaseHierarchyKeeper.h"
#include "core/content/Loader.h"
#include "core/events/Messenger.h"
#include "engine/net/RoomClient.h"
#include "engine/text/Text.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/hud/markers/MiniMapManager.h"
#include "ui/hud/markers/Radar.h"
#include "ui/hud/markers/TargetRectMgr.h"

namespace Realtime {

void CFBController::MissionStart() {
  CampScoreController::MissionStart();
  Run(InitFlag());
}
void CFBController::AddListener() {
  CampScoreController::AddListener();
  Messenger::AddListener("UnitInit", this, &CFBController::OnUnitInit);
}

// ---------------------------------------------------------------- news

void CFBController::EventCall(uint8_t eventCode, const Value& parameters, int senderId) {
  CampScoreController::EventCall(eventCode, parameters, senderId);
  const Value& content = parameters[RoomClient::kContentKey];
  switch (eventCode) {
    case EventCode::CaptureFlag:
      return TellOfFlag(content.Entries(), "YouCarryOpponentFlag", "OthersCarryOpponentFlag", "OpponentCarryOurFlag");
    case EventCode::CompletedCaptureFlag:
      return TellOfFlag(content.Entries(), "YouWonFlag", "OthersWonFlag", "OthersWonFlag");
    case EventCode::ReturnFlag:
      return TellOfFlag(content.Entries(), nullptr, "OthersReturnOurFlag", "OpponentReturnTheirFlag");
    case EventCode::LossFlag:
      return TellOfFlag(content.Entries(), "YouLostOpponentFlag", "OthersLostOpponentFlag", "OpponentLostOurFlag");
    case EventCode::UpdateBattleFlag:
      return UpdateBattleFlag(content.As<std::vector<Ref<BattleFlag>>>());
    case EventCode::UpdateBattleFlagBase:
      return UpdateBattleFlagBase(content.As<std::vector<Bases>>());
    default:
      return;
  }
}

/// Without a text for himself (`myself`), the player reads the one about his mates.
void CFBController::TellOfFlag(const Dictionary& record, const char* myself, const char* mate, const char* opponent) {
  const auto unit = BattleContext::GetUnit(record.Get<int>(CloudMsgKey::HashCode));
  if (!unit) return;
  if (unit->IsCurrentPlayer() && myself) return WarnFlagEvent(LanguageManager::GetValue(myself), true);
  const bool isMate = unit->IsCurrentPlayer() || BattleContext::IsPlayerTeamate(unit->Camp);
  WarnFlagEvent(LanguageManager::GetValue(isMate ? mate : opponent, unit->NickName), isMate);
}
void CFBController::WarnFlagEvent(const std::string& txtMsg, bool isMate) {
  UnitsAudioHelper::PlayeUIClip("IngameFlagHint");
  if (TextManager::Exist()) TextManager::Inst()->ShowFlagInfo(LocalizeUtils::GetFlagInfo(txtMsg, isMate));
}

// ---------------------------------------------------------------- flags

Ref<BattleFlagBase> CFBController::BaseOf(size_t flag) const {
  return flag < FlagBases.size() ? FlagBases[flag] : nullptr;
}

void CFBController::UpdateBattleFlag(const std::vector<Ref<BattleFlag>>& battleFlags) {
  if (Flags.empty()) Flags.assign(battleFlags.begin(), battleFlags.begin() + std::min<size_t>(battleFlags.size(), 2));
  for (size_t i = 0; i < std::min(Flags.size(), battleFlags.size()); i++) {
    const BattleFlag& told = *battleFlags[i];
    Flags[i]->camp = told.camp;
    Flags[i]->position = told.position;
    Flags[i]->flagStatus = told.flagStatus;
    Flags[i]->hashCode = told.hashCode;
  }
  ShowFlags();
}
void CFBController::ShowFlags() {
  for (size_t i = 0; i < _flagKeepers.size(); i++) _flagKeepers[i]->SetUp(Flags[i], BaseOf(i));
  BattleContext::SetCaptureFlag(Flags);
}
/// A player who comes back hears who carries a flag before he sees that plane.
void CFBController::OnUnitInit(const Ref<UnitManager>& unit) {
  if (std::ranges::count(Flags, unit->HashCode, &BattleFlag::hashCode) > 0) ShowFlags();
}
void CFBController::UpdateBattleFlagBase(const std::vector<Bases>& objects) {
  FlagBases = objects.at(0);
  FlagLightBases = objects.at(1);
}

template <class Keeper>
static Ref<Keeper> Place(const char* name, Camp camp, glm::vec3 position) {
  const auto made = Instantiate(Loader::GameEctPrefabLoader(name), position, glm::quat(1, 0, 0, 0));
  made->Name = Format("{0}({1})", name, EnumName(camp));
  return made->template Get<Keeper>();
}
Routine CFBController::InitFlag() {
  // This doesn't wait for the lights: they come with the bases, and there may be none.
  co_await Until([this] { return !Flags.empty() && !FlagBases.empty(); });
  for (size_t i = 0; i < Flags.size(); i++) {
    const auto keeper = Place<FlagHierarchyKeeper>("Flag", Flags[i]->camp, Flags[i]->position);
    keeper->SetUp(Flags[i], BaseOf(i));
    _flagKeepers.push_back(keeper);
    if (MiniMapManager::Exist()) MiniMapManager::Inst()->RegisterFlag(keeper);
    if (TargetRectMgr::Exist()) TargetRectMgr::Inst()->RegisterFlag(keeper);
    if (Radar::Exist()) Radar::Inst()->RegisterFlag(keeper);
  }
  for (const auto& base : FlagLightBases) {
    Place<FlagLightBaseHierarchyKeeper>("FlagLightBase", base->camp, base->position)->SetUp(base);
  }
  BattleFlagMgr::SyncFlagList(Flags);
  BattleFlagMgr::SyncFlagBaseList(FlagBases);
}

}  // namespace Realtime
