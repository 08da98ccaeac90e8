#pragma once
#include "config/planes/PlaneNature.h"

class AIPlaneAttr;
class LevelRaceDiff;

/// How much stronger an NPC is than its row says.
struct NpcScale {
  /// Ordinary NPCs gain with their level in what their plane is good at.
  static NpcScale OfLevel(int level, PlaneNature nature);
  /// Those of level races change every week.
  static NpcScale OfLevelRace(const AIPlaneAttr& npc, const LevelRaceDiff& difficulty);

  // ---- shares that are added
  float Agility = 0;
  float Armor = 0;
  // ---- factors
  float Speed = 1;
  float Trace = 1;
  // ---- damage that is added
  float CannonDamage = 0;
  float MissileDamage = 0;
};
