#include "hangar/airfield/JCPD.h"

#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/type/Log.h"
#include "ui/pages/PageMgr.h"

void JCPD::Start() {
  PageMgr::SetUIParent(UIParent);
  PageMgr::SetBlockParent(BlockParent);
  PageMgr::UICam = uiCam;
  PageMgr::ShowBasePage("PlaneClusterPage");
  if (!Scenes::Find("Level3").Loaded) return;
  Log::Info("UnloadScene Level3");
  Scenes::UnloadAsync("Level3");
}
