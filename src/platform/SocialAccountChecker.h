#pragma once

/// Ties the player's account with the store to the one with the game.
class SocialAccountChecker {
 public:
  /// Asks him what to do when the two don't belong together. Nothing while he is not logged in at the store.
  static void CheckAccount();
};
