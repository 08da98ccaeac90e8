/*
 * Works out a plane's attributes from the common values and the plane's own offsets. GetBasicAttr
 * and GetCombineAttr only choose the offset; GetAttrWithOffset does the sum, by a formula with
 * agility, by adding, by scaling, or by returning the offset as it is.
 */
#include "config/planes/PlaneParameter.h"

#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/data/ToStringExt.h"
#include "engine/text/Text.h"

using enum ParameterType;
using Common = PlaneCommonAttrCfgData;

// Attributes whose offset is in the same unit as the common value. Pointers to members let the
// value be read from whichever commonAttr is passed in.
static const std::map<ParameterType, float Common::*> kAdded = {
    {armor, &Common::Armor},
    {agility, &Common::Agility},
    {reducedDamage, &Common::ReducedDamage},
    {missileDamage, &Common::MissileDamage},
    {cannonDamage, &Common::CannonDamage},
};
/// Attributes whose offset is a share of the common value.
static const std::map<ParameterType, float Common::*> kScaled = {
    {energyRegeneration, &Common::EnergyRegeneration},
    {dfmMaxTraceTime, &Common::DfmMaxTraceTime},
    {missileLockSpeed, &Common::MissileLockSpeed},
    {missileLockRange, &Common::MissileLockRange},
    {missileTraceAngle, &Common::MissileTraceAngle},
    {reloadMissileTime, &Common::ReloadMissileTime},
    {cannonSpeed, &Common::CannonSpeed},
    {cannonCoolingTime, &Common::CannonCoolingTime},
    {cannonRange, &Common::CannonRange},
    {cannonPrecision, &Common::CannonPrecision},
    {cannonOverheatThreshold, &Common::CannonOverheatThreshold},
};

// The plane's own agility counts in the first three formulas whatever offsetAttr is, so even
// GetBasicAttr depends on the plane there. commonAttr must not be null for attributes with a
// formula or a table entry.
float PlaneParameter::GetAttrWithOffset(ParameterType pType, float offsetAttr, const Ref<Common>& commonAttr) const {
  // Agile planes have more energy, are faster and hit harder.
  const float ownAgility = GetOffsetAttrOrDefault(agility);
  // Common agility 50, own 10 and an offset of 0.1 give 1.1 * (60 * 2) = 132.
  if (pType == totalEnergy) return (offsetAttr + 1) * ((commonAttr->Agility + ownAgility) * 2);
  if (pType == planeSpeed) {
    return (offsetAttr + 1) * (commonAttr->PlaneSpeed + ownAgility * commonAttr->AgilityAddSpeedParam);
  }
  // The common value is in percent, the offset a fraction: 5, own agility 10 and offset 0.02 give
  // 0.05 + 0.05 + 0.02 = 0.12.
  if (pType == criticalStrike) return commonAttr->CriticalStrike * 0.01f + ownAgility * 0.005f + offsetAttr;

  if (const auto added = kAdded.find(pType); added != kAdded.end()) return (*commonAttr).*added->second + offsetAttr;
  if (const auto scaled = kScaled.find(pType); scaled != kScaled.end()) {
    // An offset of 0.2 on a common value of 50 gives 60.
    return (offsetAttr + 1) * (*commonAttr).*scaled->second;
  }
  return offsetAttr;
}
float PlaneParameter::GetBasicAttr(ParameterType pType, const Ref<Common>& commonAttr) const {
  return GetAttrWithOffset(pType, 0, commonAttr);
}
float PlaneParameter::GetCombineAttr(ParameterType pType, const Ref<Common>& commonAttr) const {
  return GetAttrWithOffset(pType, GetOffsetAttrOrDefault(pType), commonAttr);
}

// The order of the list decides: a plane with offsets for both missileLockRange and planeSpeed
// reports missileLockRange.
ParameterType PlaneParameter::GetSpecialAttr() const {
  for (const ParameterType type :
       {missileLockSpeed, missileLockRange, reducedDamage, missileTraceAngle, reloadMissileTime, criticalStrike,
        cannonOverheatThreshold, energyRegeneration, planeSpeed, cannonCoolingTime, cannonPrecision}) {
    // Either sign counts; the small margin keeps float noise from passing as an offset.
    if (std::abs(GetOffsetAttrOrDefault(type)) > 1e-6f) return type;
  }
  return none;
}

std::string PlaneParameter::ToString() const {
  return Format("[PlaneParameter: id={0}, nature={1}, attr={2}]", Id, Nature, ToStringExt(ToValue(Attr)));
}
