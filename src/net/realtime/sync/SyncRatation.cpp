/*
 * Copies the master's rotation to the client at each update, once both are set.
 */
#include "net/realtime/sync/SyncRatation.h"

void SyncRatation::Update() {
  if (master && client) client->SetRotation(master->Rotation());
}
