#pragma once
#include "battle/flow/Camp.h"
#include "battle/units/UnitManager.h"
#include "battle/units/UnitProperty.h"
#include "tests/config/ConfigFolder.h"
#include "tests/engine/object.h"

/// A battle with units that nobody sees, and with pools for what they fire.
struct BattleWorld : TestWorld {
  BattleWorld();
  ~BattleWorld();

  /// What a unit is built from. Entries are added to those that all have.
  static DictionaryRef Record(int hashCode, Camp camp, std::initializer_list<Dictionary::Entry> more = {});
  /// A unit that nobody has called `BuildUnit` for.
  static Ref<UnitManager> Place(glm::vec3 position = {0, 0, 0}, const char* layer = "FightUnit");
  static Ref<UnitManager> Build(const DictionaryRef& record, glm::vec3 position = {0, 0, 0});

  const ConfigFolder Tables;
  /// The events that units raised since the last call: "UnitInit ApplyDamage".
  std::string Events();

 private:
  std::string _events;
  std::vector<Ref<SceneObject>> _templates;  // of shots
};
