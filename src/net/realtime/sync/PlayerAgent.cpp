#include "net/realtime/sync/PlayerAgent.h"

void PlayerAgent::UpdateUnitData(const DictionaryRef& data) {
  PlaneAgent::UpdateUnitData(data);
  if (!Bridge) NotBuilt("PlayerAgent.InitBoot");
}
