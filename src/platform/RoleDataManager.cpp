#include "platform/RoleDataManager.h"

#include "engine/type/Log.h"

void RoleDataManager::SubmitUserData() { NotBuilt("RoleDataManager.SubmitUserData"); }
