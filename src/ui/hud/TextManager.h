#pragma once
#include <string>

#include "core/MonoSingleton.h"

/// Shows texts in a battle.
class TextManager : public MonoSingleton<TextManager> {
 public:
  void ShowAutoPilotInfo(const std::string& val);
  void DismissAutoPilotInfo();
  /// About manoeuvres and their energy.
  void ShowDFMTip(const std::string& val);

 protected:
  void Construct() override;
  void Release() override;
};
