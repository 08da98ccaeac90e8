#include "app/lua/LuaFuncMgr.h"

void LuaFuncMgr::Refresh(LuaState& state) {
  const auto bind = [&]<class Signature>(Func<Signature>& slot, const char* name) {
    slot = state.Global<Signature>(name);
  };
  bind(GetMissileColliderSize, "GetMissileColliderSize");
  bind(GetPlayerEnterAnimIdx, "GetPlayerEnterAnimIdx");
  bind(GetPvpTerrain, "GetPvpTerrain");
  bind(CalcMedal, "CalcMedal");
}
