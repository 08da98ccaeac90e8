#pragma once
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "config/ICfgData.h"
#include "config/events/BasicOACfgPeriod.h"

/// The periods in which an activity runs, and what each of them brings. `Period` names the file, and reads its rows.
template <class Period>
class PeriodCfgData : public ICfgData {
 public:
  void LoadConfig() override { Read(CfgRows(Period::File)); }

  // None when there is no such period.
  Ref<Period> GetActivePeriod(DateTime dateTime) const { return Tarn::FindActivePeriod(_periods, dateTime); }
  Ref<Period> GetPeriod(int id) const { return FindRow(_periods, &Period::id, id); }
  const std::vector<Ref<Period>>& GetAllPeriod() const { return _periods; }

 protected:
  void Read(const CfgRows& rows) {
    _periods.clear();
    rows.EachItem([&](const Value& row) {
      const auto period = New<Period>();
      period->Read(row);
      _periods.push_back(period);
    });
  }

 private:
  std::vector<Ref<Period>> _periods;
};
