#pragma once
#include <vector>

#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"
#include "battle/flow/online/BaseOnlineMissionController.h"

class FlagHierarchyKeeper;

namespace Realtime {

/// Two teams steal each other's flag. The server decides who has it; this shows it.
class CFBController : public CampScoreController {
 public:
  // As the server has told; empty before. The flags stay the same objects.
  std::vector<Ref<BattleFlag>> Flags;
  std::vector<Ref<BattleFlagBase>> FlagBases, FlagLightBases;

  void MissionStart() override;
  void AddListener() override;
  void EventCall(uint8_t eventCode, const Value& parameters, int senderId) override;
  static void WarnFlagEvent(const std::string& txtMsg, bool isMate);

 private:
  using Bases = std::vector<Ref<BattleFlagBase>>;
  void UpdateBattleFlag(const std::vector<Ref<BattleFlag>>& battleFlags);
  void UpdateBattleFlagBase(const std::vector<Bases>& objects);
  Routine InitFlag();
  void ShowFlags();
  void OnUnitInit(const Ref<UnitManager>& unit);
  Ref<BattleFlagBase> BaseOf(size_t flag) const;
  static void TellOfFlag(const Dictionary& record, const char* myself, const char* mate, const char* opponent);

  std::vector<Ref<FlagHierarchyKeeper>> _flagKeepers;  // none before the landscape is there
};

}  // namespace Realtime
