#pragma once

/// What a number of a plane or weapon is. Design files write the names or the numbers.
enum class ParameterType {
  none = 0,

  // planes
  armor = 1,
  agility = 2,
  totalEnergy = 3,
  planeSpeed = 4,
  criticalStrike = 5,
  energyRegeneration = 6,
  reducedDamage = 7,
  motionConsumption = 8,
  dfmMaxTraceTime = 9,
  reactionAngle = 10,

  // missiles
  missileDamage = 51,
  missileSpeed = 52,
  missileLockSpeed = 53,
  missileLockRange = 54,
  missileTraceAngle = 55,
  reloadMissileTime = 56,
  missileBurnDamage = 57,
  maxTraceAngle = 58,
  dfmMissileTraceAngle = 59,
  missileSpeedUp = 60,

  // cannons
  cannonDamage = 101,
  cannonSpeed = 102,
  cannonCoolingTime = 103,
  cannonRange = 104,
  cannonPrecision = 105,
  cannonOverheatThreshold = 106,
  cannonPierceDamage = 107,
  cannonFrequency = 108,

  // decoys
  decoyEffect = 151,
  decoySustain = 152,
  decoyCoolingdown = 153,

  // interference with others
  o_missileLockSpeed = 201,
  o_missileLockRange = 202,
  o_missileTraceAngle = 203,
  o_DZGR = 204,
};
