#pragma once
#include "core/content/PrefabLoader.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Shows during a battle how it stands, by the scoreboard of its mode.
class PopPage_GameData : public AbstractPage {
 public:
  Ref<::PrefabLoader> PrefabLoader;

  void OnCreate() override;
};

}  // namespace TarnGUI
