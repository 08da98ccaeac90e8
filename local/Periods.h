#pragma once
#include "core/time/PlayerClock.h"
#include "local/Goods.h"

class GoldenHelmetSeason;

/// For so many seconds nobody hears a player whom others have reported, and a mission at sea that was won stays so.
constexpr int kSilence = 600, kMissionRest = 3 * kDay;

/// By which his days and weeks begin.
Tarn::PlayerClock ClockOf(const World& world, const Player& player);
/// What weeks are called, by their first days: "2019-05-06".
std::string NameOfWeek(DateTime monday);
/// Whether it is his present week. That doesn't begin a second time either where he has flown west.
bool IsThisWeek(const Tarn::PlayerClock& clock, const std::string& name);
/// Puts his clock right when his device is in another zone than before: he has travelled, or it is summer.
void FollowDevice(Player& player);
/// A record of a day is of today from now on. Where he has flown west, it may be of tomorrow, and stays so.
void MarkToday(const World& world, const Player& player, Dictionary& record, const char* time = "tm");

/// What he has in the season pass; empty when his record is of another season.
Dictionary PassOfSeason(const Player& player, const GoldenHelmetSeason& season);

/// Under which key of his week a battle counts that began at this time. He may tell of it in the next week.
std::string WeekKey(const World& world, const Player& player, const std::string& key, double began);

/// Whether an event of his first days has ended. It lasts so many seconds from midnight of the day when he began.
bool IsFirstDaysOver(const World& world, const Player& player, const Dictionary& event, float duration);

/// Begins what is due for a player: his day with its tasks, his week of races, and his season of the pass. Gives back
/// some reputation.
void Renew(World& world, Player& player);
/// Missions at sea whose time has come can be won again from their first level on. Not while he may be in one.
void RenewMissions(const World& world, Player& player);

/// Changes what a player has done in an activity, by its key in "OAProfile". That begins anew with each period, and for
/// some activities each day.
template <class F>
void EditActivity(const World& world, Player& player, const char* activity, int periodId, bool isDaily, F change) {
  EditPart(player, "OAProfile", activity, [&](Dictionary& record) {
    const bool isOver = isDaily && !ClockOf(world, player).IsToday(record.GetDouble("tm"));
    if (record.GetInt("id") != periodId || isOver) record = {{"id", periodId}, {"rcv", 0}};
    change(record);
    MarkToday(world, player, record);
  });
}
