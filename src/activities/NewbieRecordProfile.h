#pragma once
#include <map>
#include <string>

#include "server/player/JsonProfile.h"

namespace Tarn {
enum class RewardTaskState;
}

/// What the player has done in the event of his first days. Tasks have the ids of `NewbieCarnivalCfgData`.
class NewbieRecordProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "NewbieRecord";

  // ---- times, in seconds since 1970
  double RegisterTime = 0;
  double OutDateTime = 0;
  bool IsOutOfDate() const;
  /// 0 on the first day. Each day opens its tasks; they stay open.
  int GetDaysAfterRegister() const;

  // ---- tasks: what was earned in time can be taken after the end, too
  /// -1 once its reward was taken.
  int GetTaskProgress(int taskCombineId);
  bool IsReceived(int taskCombineId) const;
  /// Whether there is a reward to take.
  bool HasAnyReward();
  int GetCompleteTaskNum() const;
  void ReceiveNewbieTaskReward(int taskCombineId);

  // ---- boxes that open after some tasks
  Tarn::RewardTaskState GetSumRwdTaskState(int taskId) const;
  bool IsSumRwdTaskReceived(int taskId) const;
  /// Whether there is a box to take.
  bool HasAnyBox() const;
  void ReceiveNewbieSumTaskReward(int taskId, const std::string& reward);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  void CheckOutOfDate();

  bool _frozen = false;                          // the server counts no more
  std::map<int, int> _amounts;                   // by what is counted
  std::map<int, int> _received, _boxesReceived;  // 1: taken
};
