/*
 * Loads the season pass from three files, for level rewards, seasons with tickets, and tasks, and
 * answers questions about them. Season times are kept as Unix seconds, and the callers pass the
 * moment they ask about. The running season decides the week, and the week decides which tasks
 * open. Seasons stay in the order of the file, on which the searches for the next and the last one
 * rely.
 */
#include "config/events/GoldenHelmetCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "core/time/TimeManager.h"

using Tarn::TimeManager;

constexpr int kWeekSeconds = 7 * TimeManager::SecondsPerDay;

std::string GoldenHelmetRwdCfgItem::ToString() const {
  return Format("[GoldenHelmetRwdCfgItem: score={0}, platinumRwd={1}, goldenRwd={2}]", score, platinumRwd, goldenRwd);
}

// ---------------------------------------------------------------- reading

void GoldenHelmetCfgData::LoadConfig() {
  LoadRewards();
  LoadSeasons();
  LoadTasks();
}

static std::vector<std::string> ReadTexts(const Value& list) {
  std::vector<std::string> texts;
  std::ranges::transform(list.Items(), std::back_inserter(texts), &Value::Text);
  return texts;
}
void GoldenHelmetCfgData::LoadRewards() {
  _levels.Clear();
  _rewards.clear();
  CfgRows("goldenHelmetRwd").Each<int>([&](int level, const Value& row) {
    GoldenHelmetRwdCfgItem item;
    CfgFields(row).Read("sc", item.score).Read("r1", item.platinumRwd).Read("r2", item.goldenRwd);
    item.best = ReadTexts(row["best"]);
    item.forOwner = ReadTexts(row["own"]);
    _levels.Set(level, item.score);
    _rewards[level] = std::move(item);
  });
}

static Ref<GoldenHelmetSeason> ReadSeason(const Value& row) {
  auto season = New<GoldenHelmetSeason>();
  const CfgFields fields(row);
  fields.Read("id", season->id).Read("nb", season->number).Read("look", season->look);
  // The file gives the date in UTC+8, so the offset is taken off: midnight on 1 May becomes 16:00
  // UTC on 30 April.
  season->startTimestamp = fields.NeedDate("s").ToUnix() - static_cast<double>(TimeManager::PRCZoneOffsetSeconds);
  season->closeTimestamp = season->startTimestamp + DataUtil::TryGetFloat(row, "d", 0) * TimeManager::SecondsPerDay;
  return season;
}
void GoldenHelmetCfgData::LoadSeasons() {
  _tickets.clear();
  _seasons.clear();
  DiamondPerLev = 0;
  // One file mixes a single number with the lists "season" and "ticket", so each entry is sorted
  // out by its key.
  CfgRows("goldenHelmetMisc").Each<std::string>([&](const std::string& key, const Value& value) {
    if (key == "diamondPerLev") DiamondPerLev = DataUtil::TryParseInt(value.Text(), 0);
    if (value.Kind() != ValueKind::List) return;
    for (const Value& row : value.Items()) {
      if (key == "season") _seasons.push_back(ReadSeason(row));
      if (key != "ticket") continue;
      const auto& ticket = _tickets.emplace_back(New<GoldenHelmetCfgTicket>());
      CfgFields(row)
          .Read("id", ticket->id)
          .Read("pri", ticket->price)
          .Read("lev", ticket->addLevel)
          .Read("scale", ticket->scale)
          .Read("each", ticket->each);
    }
  });
}

void GoldenHelmetCfgData::LoadTasks() {
  _tasks.clear();
  CfgRows("goldenHelmetTask").Each<int>([&](int id, const Value& row) {
    const auto& task = _tasks.emplace_back(New<GoldenHelmetTaskCfgDetail>());
    task->id = id;
    CfgFields(row)
        .Read("cd", task->cond)
        .Read("tt", task->targetType)
        .Read("te", task->targetExtra)
        .Read("ta", task->targetAmount)
        .Read("sc", task->score)
        .Read("tm", task->openTime)
        .Read("ui", task->uiId);
  });
  // Tasks of a week are later copied out in this order, so they come sorted by id.
  std::ranges::stable_sort(_tasks, {}, [](const auto& task) { return task->id; });
}

// ---------------------------------------------------------------- asking

GoldenHelmetRwdCfgItem GoldenHelmetCfgData::GetRwd(int level) const {
  // The inner `max` keeps the upper bound from falling below 1, which `std::clamp` doesn't allow.
  // With 50 levels, 60 reads level 50 and 0 reads level 1. A level without a row gives an empty
  // reward.
  const auto reward = _rewards.find(std::clamp(level, 1, std::max(MaxLevel(), 1)));
  return reward == _rewards.end() ? GoldenHelmetRwdCfgItem() : reward->second;
}
// Picks the season's own reward by its look, and swaps it for the substitute at the same position
// when the player has it already.
std::string GoldenHelmetCfgData::GetSeasonRwd(int level, int seasonId, const Owns& owns) const {
  const GoldenHelmetRwdCfgItem row = GetRwd(level);
  const auto season = GetSeason(seasonId);
  // Looks count from 1. A look of 0 wraps round to a huge index and so ends at `goldenRwd`, while
  // an unknown season takes the first look.
  const size_t look = season ? season->look - 1 : 0;
  if (look >= std::min(row.best.size(), row.forOwner.size())) return row.goldenRwd;
  const std::string& best = row.best[look];
  return owns(best.substr(0, best.find(':'))) ? row.forOwner[look] : best;
}

Ref<GoldenHelmetCfgTicket> GoldenHelmetCfgData::GetTicket(int ticketId) const {
  return FindRow(_tickets, &GoldenHelmetCfgTicket::id, ticketId);
}
// Cuts a ticket down to the levels that are left. With 50 levels, a player at 45 and a ticket of
// 10 levels for 1000 at 80 each, 5 levels remain and cost 1000 - 5 * 80 = 600. A ticket whose
// `each` is 0 is never cut.
Ref<GoldenHelmetCfgTicket> GoldenHelmetCfgData::GetTicketAt(int ticketId, int level) const {
  const auto whole = GetTicket(ticketId);
  const int left = MaxLevel() - level;
  if (!whole || whole->each == 0 || whole->addLevel <= left) return whole;
  if (left < 1) return nullptr;
  // A new object, because the one in `_tickets` is shared and must keep its full price.
  const auto rest = New<GoldenHelmetCfgTicket>();
  rest->id = ticketId;
  rest->price = whole->price - (whole->addLevel - left) * whole->each;
  rest->addLevel = left;
  return rest;
}

Ref<GoldenHelmetSeason> GoldenHelmetCfgData::GetSeason(int id) const {
  return FindRow(_seasons, &GoldenHelmetSeason::id, id);
}
Ref<GoldenHelmetSeason> GoldenHelmetCfgData::GetSeasonAtGivenTime(double timestamp) const {
  const auto season = std::ranges::find_if(
      _seasons, [=](const auto& row) { return row->startTimestamp < timestamp && timestamp < row->closeTimestamp; });
  return season == _seasons.end() ? nullptr : *season;
}
Ref<GoldenHelmetSeason> GoldenHelmetCfgData::GetLastSeason(double timestamp) const {
  const auto next = GetNextSeason(timestamp);
  // Without a next season the search stops at the end, and the step back gives the final one.
  // While a season runs, that season itself is the result.
  const auto last = std::ranges::find(_seasons, next);
  return last == _seasons.begin() ? nullptr : last[-1];
}
Ref<GoldenHelmetSeason> GoldenHelmetCfgData::GetNextSeason(double timestamp) const {
  // Includes the very second of the start, which `GetSeasonAtGivenTime` doesn't count as running
  // yet.
  const auto next = std::ranges::find_if(_seasons, [=](const auto& row) { return row->startTimestamp >= timestamp; });
  return next == _seasons.end() ? nullptr : *next;
}
int GoldenHelmetCfgData::GetSeasonOfCard(const std::string& card, double timestamp) const {
  // "S12" gives 12, and text that is no number gives 0. The card must not be empty, or `substr`
  // throws. "S0" means the running season, or else the next.
  if (card != "S0") return ParseNumber<int>(card.substr(1)).value_or(0);
  const auto running = GetSeasonAtGivenTime(timestamp), season = running ? running : GetNextSeason(timestamp);
  return season ? season->number : 0;
}
int GoldenHelmetCfgData::GetWeekIdxAtGivenTime(double timestamp) const {
  const auto season = GetSeasonAtGivenTime(timestamp);
  if (!season) return MaxWeekIndex;
  // Rounded up, so weeks count from 1: exactly 7 days after the start is still week 1, and a
  // moment later is week 2.
  const double weeks = std::ceil((timestamp - season->startTimestamp) / kWeekSeconds);
  return std::clamp(static_cast<int>(weeks), 1, MaxWeekIndex);
}

std::vector<Ref<GoldenHelmetTaskCfgDetail>> GoldenHelmetCfgData::GetTaskListWithWeekIdx(int weekIdx) const {
  std::vector<Ref<GoldenHelmetTaskCfgDetail>> tasks;
  std::ranges::copy_if(_tasks, std::back_inserter(tasks), [=](const auto& task) {
    // Negative times need their own check, since the division rounds towards zero and would put
    // them into week 1. An `openTime` of 604799 belongs to week 1, 604800 to week 2.
    return task->openTime >= 0 && task->openTime / kWeekSeconds == weekIdx - 1;
  });
  return tasks;
}
Ref<GoldenHelmetTaskCfgDetail> GoldenHelmetCfgData::GetTask(int taskId) const {
  return FindRow(_tasks, &GoldenHelmetTaskCfgDetail::id, taskId);
}
