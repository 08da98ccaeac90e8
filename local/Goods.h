#pragma once
#include <memory>
#include <string>

#include "config/ResCost.h"
#include "config/planes/PlaneEtcInfo.h"
#include "engine/asset/Json.h"
#include "local/World.h"

/// The JSON that one of the player's keys holds as a text.
Value Read(const Player& player, const std::string& key);

/// Changes the JSON that one of the player's keys holds as a text.
template <class T, class F>
void Edit(Player& player, const char* key, F change) {
  Shared<T> content = Read(player, key).As<Shared<T>>();
  if (!content) content = std::make_shared<T>();
  change(*content);
  player.Keys.Set(key, Json::Write(content));
}

/// Changes one object inside that JSON.
template <class F>
void EditPart(Player& player, const char* key, const std::string& part, F change) {
  Edit<Dictionary>(player, key, [&](Dictionary& all) {
    Dictionary content = all[part].Entries();
    change(content);
    all.Set(part, content);
  });
}

int LevelOf(const Player& player);
/// The stars that a player has won in careers.
int TotalStars(const Player& player);

/// Takes a price from the player. What he lacks of money is paid in diamonds, as the client has offered it. Refuses
/// when he can't pay, and a negative price, which is no sale.
void Pay(Player& player, const ResCost& price);
/// Gives money, or items for the player's depot; what it has no room for becomes gold. A negative amount takes them,
/// and is refused when there are not so many.
void Give(Player& player, const std::string& resId, int amount);
bool OwnsPlane(const Player& player, int planeId);
/// False when he has it already.
bool GivePlane(Player& player, int planeId);
bool OwnsCoat(const Player& player, int coatId);
/// Whether the player has a plane, a coat or a frame, by its id in rewards: "FJ_101". False for all that one can have
/// several of.
bool Owns(const Player& player, const std::string& resId);
/// The coat that the player wishes for a plane, if he has it; else the one that the plane comes with.
int CoatFor(const Player& player, int planeId, int wished);
/// Whether the player has reached what unlocks a plane.
bool HasUnlocked(const Player& player, const PlaneEtcInfo& plane);
/// False when he has it already, or there is no such coat.
bool GiveCoat(Player& player, int coatId);
/// Uses a card with levels of the season pass: "S2_5" gives five, in season 2 alone, and "S0_5" in any. Refuses it at
/// any other time.
void UseSeasonCard(const World& world, Player& player, const std::string& cardId, int count);
/// Gives a reward as tables write it, like "gold:100,FJ_101:1". A plane, a coat or a frame that the player has already
/// becomes coins.
void GiveRewards(Player& player, const std::string& rewards);
/// What a player gets in place of something that he has already: "coinL:6".
std::string ForOwned(const std::string& resId);
