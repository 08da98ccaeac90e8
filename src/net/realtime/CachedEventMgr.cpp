#include "net/realtime/CachedEventMgr.h"

#include "engine/type/Log.h"

void CachedEventMgr::Cache(uint8_t, int, const DictionaryRef&) { NotBuilt("CachedEventMgr.Cache"); }
void CachedEventMgr::Remove(uint8_t, int) { NotBuilt("CachedEventMgr.Remove"); }
