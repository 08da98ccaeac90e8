#include "messaging/AV.h"

#include "engine/type/Log.h"

bool AV::Connected() { return NotBuilt("AV.Connected"); }
void AV::CreatClient(int) { NotBuilt("AV.CreatClient"); }
void AV::Logout() { NotBuilt("AV.Logout"); }
bool AV::LogoutWhenBattle() { return NotBuilt("AV.LogoutWhenBattle"); }
void AV::UpdateAVSetting(const Dictionary&) { NotBuilt("AV.UpdateAVSetting"); }
