#pragma once
#include <cstdint>

/// What a client and the room server send each other: a list that begins with one of these, as a byte. What follows
/// stands beside it.
enum class RoomPacket : uint8_t {
  // ---- from clients
  Login,     // {what the server wants to know of the client}
  Time,      // the client's milliseconds; also the answer, with those of the server behind them
  Enter,     // number of the request, EnterRoom, name, {options}, {own properties}
  Leave,     // keeps the place?
  Raise,     // code, content
  States,    // server's time, own ping, then view and what it tells, again and again; others get the same
  Property,  // {own properties that have changed}
  Master,    // actor number

  // ---- from the server
  Welcome,  // its milliseconds
  Event,    // code, parameters, sender
  Entered,  // number of the request, whether the room is new, own actor number, name, {properties}, master, [players]
  NoEntry,  // number of the request, code, message
  Left,
  PlayerJoined,      // [actor number, name, is here, {properties}]
  PlayerLeft,        // actor number, keeps his place?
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
  Rejoin,      // his place, or a new one
  Return,      // his place only
};

/// Why not.
struct RoomRefusal {
  static constexpr int NoAnswer = 1;  // what the client says itself, after ten seconds
  static constexpr int Unknown = 2;
  static constexpr int Exists = 3;
  static constexpr int Full = 4;
  static constexpr int Closed = 5;         // not for him
  static constexpr int NoPlace = 6;        // he has none to return to
  static constexpr int StillHere = 32746;  // his old connection has his place
};
