#pragma once
#include <cstdint>

/// What a client and the room server send each other: a list that begins with one of these, as a byte. The comments
/// tell what follows in the list.
enum class RoomPacket : uint8_t {
  // ---- from clients
  Login,     // {what the server wants to know of the client}
  Time,      // the client's milliseconds; also the answer, with those of the server behind them
  Enter,     // number of the request, EnterRoom, name, {options}, {own properties}
  Leave,     // whether the place is kept
  Raise,     // code, content
  States,    // server's time, own ping, then view and what it tells, again and again; others get the same
  Property,  // {own properties that have changed}
  Master,    // actor number

  // ---- from the server
  Welcome,  // the server's time in milliseconds
  Event,    // code, parameters, sender
  Entered,  // number of the request, whether the room is new, own actor number, name, {properties}, master, [players]
  NoEntry,  // number of the request, code, message
  Left,
  PlayerJoined,      // [actor number, name, is here, {properties}]
  PlayerLeft,        // actor number, whether the place is kept
  MasterChanged,     // actor number
  RoomProperties,    // {those that have changed}
  PlayerProperties,  // actor number, {those that have changed}
};

/// How a client wants to enter.
enum class EnterRoom : uint8_t {
  Create,
  Join,
  JoinOrCreate,
  JoinRandom,  // one whose properties have all those in the options
  Rejoin,      // into the kept place, or a new one
  Return,      // into the kept place only
};

/// Why a client can't enter a room.
struct RoomRefusal {
  static constexpr int NoAnswer = 1;  // what the client says itself, after ten seconds
  static constexpr int Unknown = 2;
  static constexpr int Exists = 3;
  static constexpr int Full = 4;
  static constexpr int Closed = 5;         // not for this player
  static constexpr int NoPlace = 6;        // the player has none to return to
  static constexpr int StillHere = 32746;  // the player's old connection has the place
};
