/*
 * Notices when a plane led by this client crashes or touches a flag, and reports it. Crashes are
 * found in two ways: by contacts of the collider, and in Update by a ray along the last frame's
 * way and a lowest height. Both end in ApplyDamage, which sends the record and, online, also
 * destroys the plane here at once. Planes that mirror another client's are left alone. Start has
 * to find the unit first, because without it nothing is checked.
 */
#include "battle/units/weapons/FighterOnTrigger.h"

#include <limits>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleManager.h"
#include "battle/units/Game.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flags/FlagHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/places/TerrainBoundaryCfgData.h"
#include "core/LayerMgr.h"
#include "engine/object/Clock.h"
#include "engine/physics/Raycast.h"
#include "engine/render/Renderer.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CachedEventMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/Unit.h"

namespace Tarn {

FighterOnTrigger::FighterOnTrigger() : _applyDamageParameters(std::make_shared<Dictionary>()) {}

// Fits the box around the plane's meshes, inactive parts included. Each vertex goes from its
// part's space to the world and then into this object's space, in which the box is measured, so
// moved or turned parts count where they are seen.
void FighterOnTrigger::Validate() {
  const auto box = Get<BoxCollider>();
  const auto plane = Owner().Parent();
  if (!box || !plane) return;
  glm::vec3 low(std::numeric_limits<float>::max()), high(-low);
  for (const auto& part : plane->GetAllInChildren<Renderer>(true)) {
    for (const Vertex& vertex : part->Mesh ? part->Mesh->Vertices : std::vector<Vertex>()) {
      const glm::vec3 place = Owner().PointToLocal(part->Owner().PointToWorld(vertex.Position));
      low = glm::min(low, place);
      high = glm::max(high, place);
    }
  }
  // The bounds start the wrong way round, low at the largest float and high at its negative. They
  // stay so when there was no vertex, and the box then keeps its old size.
  if (low.x > high.x) return;  // nothing is seen
  box->Center = (low + high) / 2.f;
  box->Size = high - low;
}

void FighterOnTrigger::Start() {
  _unitManager = Owner().GetInParents<UnitManager>();
  _minY = CfgDataCollection::Get<TerrainBoundaryCfgData>()->GetMinHeight(GameRoomMgr::Inst()->TerrainName);
}

bool FighterOnTrigger::IsFlownHere() const { return _unitManager && !_unitManager->IsMirror(); }

void FighterOnTrigger::Update() {
  if (!IsFlownHere()) {
    _lastPosition = glm::vec3(0);  // another client may lead the plane anywhere before this one has it again
    return;
  }
  // A plane that has just crashed still gets the rest of its last frame.
  if (!BattleManager::Exist() || !_unitManager->IsAlive()) return;
  const bool wentThrough = AntiPenetration && RaycastCheck();
  // A height below the terrain's minimum counts as a crash even if no surface was met on the way.
  if (wentThrough || Owner().Position().y < _minY) ApplyDamage();
}
bool FighterOnTrigger::RaycastCheck() {
  // Stores the present place and takes out the one before it in a single step. At 600 units a
  // second and 30 frames a second the plane moves 20 units a frame, so it could pass a surface
  // without a contact. Zero means that no earlier place is known, and then no ray is cast.
  const glm::vec3 last = std::exchange(_lastPosition, Owner().Position());
  return last != glm::vec3(0) &&
         SegmentHits(last, _lastPosition, LayerMgr::LayerMask_Terrain | LayerMgr::LayerMask_Water);
}
// Otherwise the first ray after enabling would start where the plane was before, and might cross
// terrain that it never flew through.
void FighterOnTrigger::OnDisable() { _lastPosition = glm::vec3(0); }

void FighterOnTrigger::OnContactBegin(const Contact& contact) { CollisionCheck(contact.Object); }
void FighterOnTrigger::CollisionCheck(const Ref<SceneObject>& go) {
  if (!IsFlownHere()) return;
  const int layer = go->Layer;
  if (layer == LayerMgr::Layer_Water || layer == LayerMgr::Layer_Terrain || layer == LayerMgr::Layer_VirtualTrigger) {
    ApplyDamage();
  } else if (layer == LayerMgr::Layer_Flag) {
    TouchFlag(*go);
  }
}

void FighterOnTrigger::TouchFlag(const SceneObject& object) {
  const auto keeper = object.Get<FlagHierarchyKeeper>();
  const auto flag = keeper ? keeper->BattleFlag : nullptr;
  // A flag that is being carried can't be touched. Since a capture sets Moving at once below, a
  // second contact doesn't send it again.
  if (!flag || flag->flagStatus == BattleFlagStatus::Moving) return;
  const auto record = std::make_shared<Dictionary>(Dictionary{
      {CloudMsgKey::HashCode, _unitManager->HashCode},
      {CloudMsgKey::Position, _unitManager->Model()->Position()},
  });
  const auto gateway = Game::CloudContainer();
  // Three cases: a flag of another camp is captured; an own one lying idle is sent back to its
  // base; an own one in neither state completes a capture, if this plane carries a flag.
  if (flag->camp != _unitManager->Camp) {
    gateway->CaptureFlag(record);
    flag->flagStatus = BattleFlagStatus::Moving;
    flag->hashCode = _unitManager->HashCode;
  } else if (flag->flagStatus == BattleFlagStatus::Idle) {
    gateway->ReturnFlag(record);
    flag->flagStatus = BattleFlagStatus::AtTheBase;
    flag->hashCode = 0;
  } else if (_unitManager->CaptureFlag) {
    gateway->CompletedCaptureFlag(record);
    _unitManager->CaptureFlag = false;
  }
}

void FighterOnTrigger::ApplyDamage() {
  // A ray and a contact may report the same crash, so a plane that is no longer alive is passed
  // over.
  if (!IsFlownHere() || !_unitManager->IsAlive()) return;
  const bool online = BattleContext::IsOnlineMode();
  Dictionary& record = *_applyDamageParameters;
  record.Set(CloudMsgKey::HashCode, _unitManager->HashCode);
  record.Set(CloudMsgKey::DamageSource, DamageSource::Terrain);
  record.Set(CloudMsgKey::Damage, std::numeric_limits<float>::max());
  // Nobody gets the plane: 0 stands for no attacker, as it does in LastAttackHashCode below.
  record.Set(CloudMsgKey::AttackerHashCode, 0);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  const auto unit = online ? BattlefieldMgr::Inst()->GetUnit(_unitManager->HashCode) : nullptr;
  if (online) record.Set(CloudMsgKey::ClientTimestamp, RealtimeClient::ServerTimestamp());
  if (unit) record.Set(CloudMsgKey::DieCount, unit->DieCount);
  record.Set(CloudMsgKey::Position, _unitManager->Model()->Position());
  record.Set(CloudMsgKey::Rotation, _unitManager->Model()->Euler());
  record.Set(CloudMsgKey::UniqueIndex, ++_uniqIndex);
  record.Set(CloudMsgKey::NeedResponse, true);
  Game::CloudContainer()->ApplyDamage(_applyDamageParameters);
  if (!online) return;

  // On this client the plane is lost at once, whenever the server hears of it.
  const auto action = _unitManager->Action;
  // These are set before DestroyUnit, so that it already finds no HP and one life fewer.
  action->LastAttackHashCode = 0;
  action->HP = 0;
  action->LifeCount--;
  _unitManager->DestroyUnit();
  // Kept under the same number that the record carries as UniqueIndex.
  CachedEventMgr::Cache(Realtime::EventCode::ApplyDamage, _uniqIndex, _applyDamageParameters);
}

}  // namespace Tarn
