#pragma once
#include <map>
#include <string>

#include "config/events/OARewardTaskPeriod.h"
#include "engine/type/Value.h"

class OARewardTaskCfgData;
namespace TarnGUI {
enum class ActivityType;
}

namespace Tarn {

enum class RewardTaskState;

/// How far the player is in an activity that has tasks. They are known by their place in the period that runs now.
class OARewardTaskProfile : public Object {
 public:
  /// None for activities without tasks.
  static Ref<OARewardTaskProfile> Of(TarnGUI::ActivityType activity);
  void LoadProfile(const Dictionary& record);

  /// The period that runs now, or none. In a new period the player begins anew.
  Ref<OARewardTaskPeriod> GetActivePeriod();
  RewardTaskState GetActivePeriodTaskState(int taskIdx);
  bool HasAnyReward();
  /// Of something that counts: see `OARewardTaskCfgItem`.
  float GetActivePeriodTaskCompletedAmount(const std::string& target) const;
  void ReceiveActivePeriodReward(int taskIdx);

 protected:
  /// What one activity has of its own.
  struct Kind {
    const OARewardTaskCfgData& Periods;
    bool IsDaily;  // its tasks begin anew every day
    const char* ReceiveCall;
    void (*ReportReceived)(int periodId, int taskIdx);
  };
  virtual Kind GetKind() const = 0;

 private:
  void Renew(const OARewardTaskPeriod& period);
  RewardTaskState StateOf(const OARewardTaskPeriod& period, int index) const;

  int _periodId = 0;  // to which the rest belongs
  double _updateTime = 0;
  int _received = 0;  // a bit for each task
  std::map<std::string, float> _amounts;
};

}  // namespace Tarn

class DailyFestivalFightRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
class SumFestivalFightRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
class BigFightRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
class DailyConsumeRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
class SumConsumeRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
class DailyRechargeRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
class SumRechargeRwdProfile : public Tarn::OARewardTaskProfile {
  Kind GetKind() const override;
};
