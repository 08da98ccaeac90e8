/*
 * Reads what the rows of activities share and tells whether a moment lies inside the period.
 */
#include "config/events/BasicOACfgPeriod.h"

#include "config/CfgFields.h"

namespace Tarn {

void BasicOACfgPeriod::Read(const Value& row) {
  const CfgFields fields(row);
  fields.Read("id", id).Read("tag", tag);
  startTime = fields.NeedDate("s");
  // Needs `startTime` first: 10:00 and 1.5 hours end at 11:30.
  endTime = startTime.AddHours(DataUtil::Parse<float>(fields.Need("h").Text()));
}
bool BasicOACfgPeriod::Runs(DateTime dateTime) const { return startTime < dateTime && dateTime < endTime; }

}  // namespace Tarn
