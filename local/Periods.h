#pragma once
#include "local/Goods.h"

class DateTime;
class GoldenHelmetSeason;

/// The day that a time belongs to where the player lives.
double DayOf(const Player& player, double seconds);
/// Days begin at midnight of the player's zone. Times are seconds since 1970.
bool IsSameDay(const Player& player, double a, double b);
/// Now, by the player's clock.
DateTime ClockOf(const World& world, const Player& player);
/// The first day of his week: "2019-05-06".
std::string MondayOf(const World& world, const Player& player);

/// What he has in the season pass; empty when his record is of another season.
Dictionary PassOfSeason(const Player& player, const GoldenHelmetSeason& season);

/// Whether an event of his first days has ended. It lasts so many seconds from midnight of the day when he began.
bool IsFirstDaysOver(const World& world, const Player& player, const Dictionary& event, float duration);

/// Begins what is due for a player: his day with its tasks, and his season of the pass. Gives back some reputation.
void Renew(World& world, Player& player);
/// Missions at sea whose time has come can be won again from their first level on. Not while he may be in one.
void RenewMissions(const World& world, Player& player);

/// Changes what a player has done in an activity, by its key in "OAProfile". That begins anew with each period, and for
/// some activities each day.
template <class F>
void EditActivity(const World& world, Player& player, const char* activity, int periodId, bool isDaily, F change) {
  EditPart(player, "OAProfile", activity, [&](Dictionary& record) {
    const bool isOver = isDaily && !IsSameDay(player, record.GetDouble("tm"), world.Seconds());
    if (record.GetInt("id") != periodId || isOver) record = {{"id", periodId}, {"rcv", 0}};
    change(record);
    record.Set("tm", world.Seconds());
  });
}
