/*
 * Sets the stage for battle tests: config tables, an empty scene, filled shot pools and a log of
 * what units announce. The constructor hooks listeners into the shared Messenger, and each appends
 * its event's name to one string, which a test reads and empties in one call. Units start from a
 * record of defaults plus the test's own entries, and stand in the scene before they are built
 * from it. The destructor takes back the shared state, so worlds should follow one another and not
 * overlap.
 */
#include "tests/battle/BattleWorld.h"

#include "battle/flow/BattleContext.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/DecoyOne.h"
#include "battle/units/weapons/MissileChunk.h"
#include "battle/units/weapons/MissileModelManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "core/HashCodeMgr.h"
#include "core/events/Messenger.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Layers.h"
#include "engine/render/effects/ParticleSystem.h"
#include "net/realtime/CloudMsgKey.h"
#include "tests/core/Fixtures.h"

namespace {

template <class T, class... More>
Ref<SceneObject> FillPool(const char* layer = "Weapon") {
  const auto source = New<SceneObject>("shot");
  source->Layer = FindLayer(layer);
  source->Add<BoxCollider>();
  (source->Add<More>(), ...);
  // Goes on after the components of `More`, so that they are already on the object when `T` is
  // added.
  source->Add<T>();
  if (const auto smoke = source->Get<ParticleSystem>()) smoke->Rate = 0;  // the longest flight would decide its memory
  source->Validate();
  ObjectPooling::GenericPoolManager<T>::Inst()->Init(source->Get<T>(), 0);
  return source;
}

}  // namespace

BattleWorld::BattleWorld()
    : Tables({{"configfile/planeCommonAttr.json", R"({"MissileDownTime": 0.2, "MissileDownSpeed": 10,
          "MissileFormulaParamX": 100, "MissileFormulaParamY": 1000, "MissileRotateMinTime": 0.2,
          "MissileRotateMaxTime": 1, "CritBasicDis": 200, "CritAddDis": 100, "CritMaxDis": 400, "CannonPierceRate": 1,
          "MissileBurnRate": 1, "DecoyEffectDis": 400, "M2MTriggerSqrDis": 400})"},
              {"configfile/weaponAttr.json", R"({"11": {"51": 1}, "31": {"51": 1}})"}}) {
  OpenEmptyScene();
  HashCodeMgr::PlayerHashCode = 1;
  _templates = {FillPool<BulletMove>(), FillPool<MissileTrace, MissileModelManager>(),
                FillPool<MissileChunk, ParticleSystem>(), FillPool<DecoyOne, ParticleSystem>("FlameTracer")};
  // Captures `this` and none of the constructor's locals, so the copies inside the listeners stay
  // valid once the constructor returns, though not once the world is gone.
  const auto note = [&](const char* event) { _events += (_events.empty() ? "" : " ") + std::string(event); };
  for (const char* event : {"UnitInit", "UnitDestroy"}) {
    Messenger::AddListener(event, [=](const Ref<UnitManager>&) { note(event); });
  }
  for (const char* event : {"ApplyDamage", "ApplyResult", "ApplyResultFinished", "UnitBorn", "UnitRevive", "UnitDie"}) {
    Messenger::AddListener(event, [=](int, int) { note(event); });
  }
  Messenger::AddListener("UnitDecreaseHP", [=](const DictionaryRef&) { note("UnitDecreaseHP"); });
}
BattleWorld::~BattleWorld() {
  // Must name the same nine events as the constructor does: a listener left behind would append to
  // the string of a destroyed world.
  for (const char* event : {"UnitInit", "UnitDestroy", "ApplyDamage", "ApplyResult", "ApplyResultFinished", "UnitBorn",
                            "UnitRevive", "UnitDie", "UnitDecreaseHP"}) {
    Messenger::ClearListener(event);
  }
  BattleContext::ClearWhenLeaveBattlefield();
  HashCodeMgr::PlayerHashCode = 0;
  for (const auto& source : _templates) DestroyNow(source);
}

std::string BattleWorld::Events() { return std::exchange(_events, {}); }

DictionaryRef BattleWorld::Record(int hashCode, Camp camp, std::initializer_list<Dictionary::Entry> more) {
  // Hash code 7 gives the name "Unit 7". The property object is new for each record, so changing
  // it for one unit leaves the others as they are.
  const auto record = std::make_shared<Dictionary>(Dictionary{
      {CloudMsgKey::HashCode, hashCode},
      {CloudMsgKey::Camp, camp},
      {CloudMsgKey::NickName, "Unit " + std::to_string(hashCode)},
      {CloudMsgKey::HP, 100.f},
      {CloudMsgKey::UnitProperty, New<Tarn::PlaneProperty>()},
  });
  // Comes after the defaults, so that a test can pass its own value for one of their keys.
  for (const auto& entry : more) record->Set(entry.Key, entry.Value);
  return record;
}
Ref<UnitManager> BattleWorld::Place(glm::vec3 position, const char* layer) {
  const auto object = SceneObject::Create("unit");
  object->Layer = FindLayer(layer);
  object->SetPosition(position);
  object->Add<Tarn::UnitHierarchyKeeper>();
  auto& unit = object->Add<UnitManager>();
  object->Validate();
  return &unit;
}
Ref<UnitManager> BattleWorld::Build(const DictionaryRef& record, glm::vec3 position) {
  const auto unit = Place(position);
  unit->BuildUnit(record);
  return unit;
}
