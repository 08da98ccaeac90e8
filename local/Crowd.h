#pragma once
#include "local/World.h"

/// The players of the services: 150 simulated ones of all levels, for friends, teams and chat. They are made when
/// somebody first meets one.
struct Crowd {
  static constexpr int First = 101, Size = 150;  // their numbers

  static bool Has(int number) { return number >= First && number < First + Size; }
  static void Make(World& world);
  /// A number from 0 to below `below`, always the same for one player and one quality, like "level".
  static int Trait(int number, std::string_view quality, int below);

  /// Lets them win and lose medals for each day since the last call.
  static void Fly(World& world);

  /// One of them writes into a conversation.
  static void Write(World& world, Player& player, const std::string& conversation, int kind, const std::string& text);
  /// Somebody has written into a conversation: friends answer.
  static void Hear(World& world, const std::string& conversation, int from);
  /// Fills the world's chat before anybody has written there.
  static void Greet(World& world);
  /// One of them writes to the world's chat.
  static void Chatter(World& world);
};
