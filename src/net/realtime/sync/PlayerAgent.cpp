/*
 * Turns the records a unit holds about its player into typed values, and makes the plane that
 * stands for him. Who he is comes from ActorProperties, while the score and flag counts are copied
 * out of UnitData after the base class has merged a record into it. The base class calls Build
 * from InitBoot, once the place and camp are in UnitData, and keeps the bridge that Build returns.
 */
#include "net/realtime/sync/PlayerAgent.h"

#include "battle/ai/units/AIPlaneHierarchyKeeper.h"
#include "battle/units/GameObjectCreator.h"
#include "battle/units/bridges/LocalPlaneBridge.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"
#include "net/realtime/CloudMsgKey.h"
#include "text/InputFilter.h"

template <class T>
static T Read(const DictionaryRef& record, uint8_t key) {
  // A null record reads as 0 or an empty string, so the getters work before any properties have
  // come.
  return record ? record->Get<T>(key) : T();
}
int PlayerAgent::Level() const { return Read<int>(ActorProperties, CloudMsgKey::Level); }
int PlayerAgent::Medal() const { return Read<int>(ActorProperties, CloudMsgKey::Medal); }
std::string PlayerAgent::NickName() const {
  return InputFilter::FromOthers(Read<std::string>(ActorProperties, CloudMsgKey::NickName));
}
std::string PlayerAgent::Avatar() const { return Read<std::string>(ActorProperties, CloudMsgKey::UserAvatar); }
std::string PlayerAgent::TeamName() const {
  return InputFilter::FromOthers(Read<std::string>(ActorProperties, CloudMsgKey::TeamName));
}
std::string PlayerAgent::TeamAvatar() const { return Read<std::string>(ActorProperties, CloudMsgKey::TeamAvatar); }
std::string PlayerAgent::PlayerTag() const { return Read<std::string>(ActorProperties, CloudMsgKey::PlayerTag); }

void PlayerAgent::SetScore(float score) { Score = score * 10; }

void PlayerAgent::UpdateUnitData(const DictionaryRef& data) {
  // Must come first: it merges the record into UnitData, which is read below. If it refuses an
  // outdated record, the lines below read the earlier values again.
  PlaneAgent::UpdateUnitData(data);
  SetScore(Read<float>(UnitData, CloudMsgKey::Score));
  CaptureFlagCount = Read<int>(UnitData, CloudMsgKey::CaptureFlagCount);
  ReturnFlagCount = Read<int>(UnitData, CloudMsgKey::ReturnFlagCount);
  CompleteCaptureFlagCount = Read<int>(UnitData, CloudMsgKey::CompleteCaptureFlagCount);
}

Ref<UnitBridge> PlayerAgent::Build() {
  UnitData->Set(CloudMsgKey::NickName, NickName());
  UnitData->Set(CloudMsgKey::UnitFlag, 0);
  UnitData->Set(CloudMsgKey::UnitType, UnitType);
  const bool isVirtual = IsVirtual(ActorNr);
  // InitBoot has entered Npc, which stays for a seat without a player.
  if (!isVirtual) UnitData->Set(CloudMsgKey::ManType, Tarn::UnitManType::Player);
  if (IsMyself()) {
    PlaneBridge = New<LocalPlaneBridge>(this, GameObjectCreator::CreateLocalPlayerPlane(UnitData));
  } else {
    const auto plane = isVirtual ? GameObjectCreator::CreateVirtualPlayerPlane(UnitData)
                                 : GameObjectCreator::CreateMirrorPlayerPlane(UnitData);
    // With no bridge returned, the next accepted record starts InitBoot again.
    if (!plane) return nullptr;
    plane->RootObj()->Name =
        Format("{0}_{1}({2})[{3}]", isVirtual ? "VirtualPlayer" : "MirrorPlayer", ActorNr, NickName(), EnumName(Camp));
    // The leading :: is needed because the member PlaneBridge hides the class.
    PlaneBridge = New<::PlaneBridge>(this, plane);
  }
  OffensiveUnitBridge = PlaneBridge;
  return PlaneBridge;
}
