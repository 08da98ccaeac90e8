#pragma once
#include "core/time/PlayerClock.h"
#include "local/Goods.h"

class GoldenHelmetSeason;

/// In seconds: how long a player whom others have reported can't chat, and how long a mission at sea stays won.
constexpr int kSilence = 600, kMissionRest = 3 * kDay;

/// The clock by which the player's days and weeks begin: now, or at another time.
Tarn::PlayerClock ClockOf(const World& world, const Player& player);
Tarn::PlayerClock ClockOf(const Player& player, double time);
/// The name of a week is the date of its Monday: "2019-05-06".
std::string NameOfWeek(DateTime monday);
/// Whether a week of this name is the player's present one. When he has travelled west, that may be the week after it,
/// which has begun already and doesn't begin again.
bool IsThisWeek(const Tarn::PlayerClock& clock, const std::string& name);
/// Follows the player's device when it is in another zone than before: he has travelled, or it is summer.
void FollowDevice(Player& player);
/// Dates a record of a day to the clock's day. When the player has travelled west, it may be dated to the next day
/// already, and stays so.
void MarkToday(const Tarn::PlayerClock& clock, Dictionary& record, const char* time = "tm");

/// What the player has in the season pass; empty when his record is of another season.
Dictionary PassOfSeason(const Player& player, const GoldenHelmetSeason& season);

/// The key of the week in which a battle began: `key` itself, or the one that keeps the player's last week. He may
/// report a battle as late as in the next week.
std::string WeekKey(const World& world, const Player& player, const std::string& key, double began);

/// Whether an event of the player's first days has ended. It lasts so many seconds from midnight of the day when he
/// began.
bool IsFirstDaysOver(const World& world, const Player& player, const Dictionary& event, float duration);

/// Gives back the reputation that is due.
void RestoreReputation(const World& world, Player& player);
/// Begins what is due for a player: his day with its tasks, his week of races, and his season of the pass. Gives back
/// some reputation.
void Renew(World& world, Player& player);
/// Missions at sea that have rested long enough can be won again from their first level on. Not to be called while the
/// player may be in one.
void RenewMissions(const World& world, Player& player);

/// Changes what a player has done in an activity, by its key in "OAProfile". That begins anew with each period, and for
/// some activities each day.
template <class F>
void EditActivity(const World& world, Player& player, const char* activity, int periodId, bool isDaily, F change) {
  EditPart(player, "OAProfile", activity, [&](Dictionary& record) {
    const bool isOver = isDaily && !ClockOf(world, player).IsToday(record.GetDouble("tm"));
    if (record.GetInt("id") != periodId || isOver) record = {{"id", periodId}, {"rcv", 0}};
    change(record);
    MarkToday(ClockOf(world, player), record);
  });
}
