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

  /// News of the battle, in two lines.
  void ShowGameInfo(const std::string& val, const std::string& subVal);

 protected:
  void Construct() override;
  void Release() override;
};
