#pragma once
#include "local/World.h"

/// The players whom the services play: 150 of them, of all levels, for friends, teams and chat. They are there from the
/// first time that somebody meets them.
struct Crowd {
  static constexpr int First = 101, Size = 150;  // their numbers

  static bool Has(int number) { return number >= First && number < First + Size; }
  static void Make(World& world);
  /// From 0 to below `below`, always the same for the same player and the same quality of his: "level".
  static int Trait(int number, std::string_view quality, int below);

  /// They have won and lost battles on each day since the last call.
  static void Fly(World& world);

  /// One of them writes into a conversation.
  static void Write(World& world, Player& player, const std::string& conversation, int kind, const std::string& text);
  /// Somebody has written into a conversation: friends answer.
  static void Hear(World& world, const std::string& conversation, int from);
  /// What stands in the world's chat before anybody has written there.
  static void Greet(World& world);
  /// Now and then one says something to the world.
  static void Chatter(World& world);
};
