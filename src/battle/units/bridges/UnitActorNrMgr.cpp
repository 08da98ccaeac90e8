/*
 * Counts upwards from MinActorNr: after a reset 501 comes first, and IsVirtual excludes 500
 * itself.
 */
#include "battle/units/bridges/UnitActorNrMgr.h"

int UnitActorNrMgr::_lastUsedActorNr = MinActorNr;

int UnitActorNrMgr::GetActorNr() { return ++_lastUsedActorNr; }
bool UnitActorNrMgr::IsVirtual(int actorNr) { return actorNr > MinActorNr; }
void UnitActorNrMgr::Reset() { _lastUsedActorNr = MinActorNr; }
