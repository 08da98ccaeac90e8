#include "platform/GameAnalysis.h"

#include "engine/type/Log.h"

void GA::GameAnalysis::SetLevel(int) { NotBuilt("GameAnalysis.SetLevel"); }
void GA::GameAnalysis::GA_GivePlaneToOther(const ResCost&, int) { NotBuilt("GameAnalysis.GA_GivePlaneToOther"); }
void GA::GameAnalysis::GA_GiveCoatToOther(const ResCost&, int) { NotBuilt("GameAnalysis.GA_GiveCoatToOther"); }
void GA::GameAnalysis::GiveData(const std::string&, int, const std::string&) { NotBuilt("GameAnalysis.GiveData"); }
void GA::GameAnalysis::GiveConsumData(const std::string&, int, const std::string&) {
  NotBuilt("GameAnalysis.GiveConsumData");
}
