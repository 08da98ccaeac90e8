#pragma once
#include <map>
#include <string>

#include "engine/type/Value.h"

class OARewardTaskCfgData;
class OARewardTaskPeriod;
namespace Tarn {
enum class RewardTaskState;
}
namespace TarnGUI {
enum class ActivityType;
}

/// How far the player is in an activity that has tasks. They are known by their place in the period that runs now.
class OARewardTaskProfile : public Object {
 public:
  /// None for activities without tasks.
  static Ref<OARewardTaskProfile> Of(TarnGUI::ActivityType activity);
  void LoadProfile(const Dictionary& record);

  /// None when there is nothing to do now. In a new one he begins anew.
  Ref<OARewardTaskPeriod> GetActivePeriod();
  Tarn::RewardTaskState GetActivePeriodTaskState(int taskIdx);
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
  Tarn::RewardTaskState StateOf(const OARewardTaskPeriod& period, int index) const;

  int _periodId = 0;  // to which the rest belongs
  double _updateTime = 0;
  int _received = 0;  // a bit for each task
  std::map<std::string, float> _amounts;
};

class DailyFestivalFightRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
class SumFestivalFightRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
class BigFightRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
class DailyConsumeRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
class SumConsumeRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
class DailyRechargeRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
class SumRechargeRwdProfile : public OARewardTaskProfile {
  Kind GetKind() const override;
};
