#pragma once
#include "ui/pages/AbstractPage.h"

enum class ModePage { SingleMode = 0, CareerMode = 1, MissionMode = 2, ActiveMode = 3 };

/// Where the player chooses among the battles that he fights alone.
class SingleModePage : public TarnGUI::AbstractPage {
 public:
  void ChangeTitle(const std::string& pTitle, ModePage pModePage);

  void OnCreate() override;
  void OnBringIn() override;
};
