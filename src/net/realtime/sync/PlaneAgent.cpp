#include "net/realtime/sync/PlaneAgent.h"

#include "battle/units/bridges/PlaneBridge.h"

bool PlaneAgent::IsInactive() const { return NotBuilt("PlaneAgent.IsInactive"); }
void PlaneAgent::DecoyFire(const DictionaryRef& content) {
  if (PlaneBridge) PlaneBridge->DecoyFire(content);
}
void PlaneAgent::ReleaseColorSmoke(const DictionaryRef& content) {
  if (PlaneBridge) PlaneBridge->ReleaseColorSmoke(content);
}
