#pragma once
#include "config/TextCfgData.h"

/// What all planes and weapons have in common. `PlaneParameter` adds what is a plane's own.
class PlaneCommonAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "planeCommonAttr"; }

  float Agility = 0;
  float Armor = 0;
  float CannonDamage = 0;
  float MissileDamage = 0;
  float MissileLockSpeed = 0;  // locks in 1 / this many seconds
  float MissileLockRange = 0;
  float PvpMissileLockDisScale = 0;
  float ReducedDamage = 0;
  float MissileTraceAngle = 0;
  float CriticalStrike = 0;  // in hundredths
  float PlaneSpeed = 0;
  float PlaneMinSpeed = 0;
  float TotalEnergy = 0;
  float CannonPrecision = 0;
  float MissileMaxAngle = 0;
  float MissileSpeed = 0;
  float MissilePrecision = 0;

  // ---- hanging on to a target
  float DfmConsumption = 0;
  float DfmMaxTraceTime = 0;
  float DfmTraceAnglePerSecond = 0;
  float DfmMissileAngleAdd = 0;
  float DfmDistance = 0;
  float DfmStorageEnergyTime = 0;

  float ReloadMissileTime = 0;  // missiles a second
  float CannonRange = 0;
  float CannonSpeed = 0;
  float CannonOverheatThreshold = 0;
  float CannonCoolingTime = 0;
  float CannonFrequency = 0;  // shots a second

  // ---- energy, and what takes it
  float SpeedUpConsumption = 0;
  float EnergyRegeneration = 0;
  float TimeToMaxSpeed = 0;
  float TimeToMinSpeed = 0;
  float ClimboutConsumption = 0;
  float BackRollConsumption = 0;
  float HoriRollConsumption = 0;
  float LostSpeedSpeed = 0;
  float FlameTracerAmount = 0;
  float FlameTracerColdTime = 0;

  // ---- chances, from 0 to 1, that a hit does its extra damage
  float MissileBurnRate = 0;
  float CannonPierceRate = 0;

  float AiReactionAngle = 0;
  float MaxSpeedParam = 0;         // highest speed = speed * this
  float MinSpeedParam1 = 0;        // lowest speed = this
  float MinSpeedParam2 = 0;        //   + this / a number of the plane
  float AgilityAddSpeedParam = 0;  // speed for each point of agility
  float GravitySpeedParam = 0;
  int BDBGrRangeAdd = 0;

  // ---- from how near a missile may hit critically
  float CritBasicDis = 0;
  float CritAddDis = 0;
  float CritMaxDis = 0;

  // ---- a missile's flight
  float DecoyEffectDis = 0;
  float MissileDownTime = 0;  // seconds that it falls before it flies
  float MissileDownSpeed = 0;
  float AiMissileInitSpeed = 0;
  float MissileFormulaParamX = 0;  // it turns after (distance - X) / Y seconds
  float MissileFormulaParamY = 0;
  float MissileRotateMinTime = 0;
  float MissileRotateMaxTime = 0;
  float M2MTriggerSqrDis = 0;  // two missiles hit each other below this squared distance

 protected:
  void Load(const std::string& cfgDataContent) override;
};
