#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/TextCfgData.h"

/// How well a pilot fights who flies by moves.
struct AIActionPara {
  int actionLev = 0;                  // the level of his moves
  float searchDuration = 0;           // he turns after his target for so many seconds at most
  std::vector<float> searchInterval;  // seconds between two attacks; each pilot takes one of these
  float fireProb = 0;                 // of a missile, when he could fire one
  float reactDelay = 0;               // seconds before he dodges a missile
  float enterSpecialProb = 0;         // the chance that he dodges it

  std::string ToString() const;
};

class AIActionParaCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiActionPara"; }
  /// An unknown pilot is logged once, and flies like the first of the file.
  const AIActionPara& GetAIActionPara(int aiId);

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, AIActionPara> _pilots;
  AIActionPara _first;
};
