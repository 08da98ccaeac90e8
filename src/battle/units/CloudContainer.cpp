#include "battle/units/CloudContainer.h"

void CloudContainer::ApplyDamage(const DictionaryRef&) { NotBuilt("CloudContainer.ApplyDamage"); }
void CloudContainer::CannonFire(const DictionaryRef&) { NotBuilt("CloudContainer.CannonFire"); }
void CloudContainer::MissileFire(const DictionaryRef&) { NotBuilt("CloudContainer.MissileFire"); }
void CloudContainer::DecoyFire(const DictionaryRef&) { NotBuilt("CloudContainer.DecoyFire"); }
void CloudContainer::ReleaseColorSmoke(const DictionaryRef&) { NotBuilt("CloudContainer.ReleaseColorSmoke"); }
void CloudContainer::CaptureFlag(const DictionaryRef&) { NotBuilt("CloudContainer.CaptureFlag"); }
void CloudContainer::CompletedCaptureFlag(const DictionaryRef&) { NotBuilt("CloudContainer.CompletedCaptureFlag"); }
void CloudContainer::ReturnFlag(const DictionaryRef&) { NotBuilt("CloudContainer.ReturnFlag"); }
void CloudContainer::EarlyExit(const DictionaryRef&) { NotBuilt("CloudContainer.EarlyExit"); }
void CloudContainer::SetMissileTargetNull(const DictionaryRef&) { NotBuilt("CloudContainer.SetMissileTargetNull"); }
