/*
 * Looks up a cannon's muzzle effect; unknown cannons and empty names get GunFireA.
 */
#include "config/weapons/GunFireCfgData.h"

std::string GunFireCfgData::GetGunFire(int cannonId) const {
  const auto effect = Data.find(cannonId);
  return effect == Data.end() || effect->second.empty() ? "GunFireA" : effect->second;
}
