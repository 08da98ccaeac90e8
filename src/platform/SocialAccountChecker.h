#pragma once
#include <string>

#include "engine/type/Func.h"

/// Ties the player's account with the store to the one with the game, and leads back to a game that is tied already.
class SocialAccountChecker {
 public:
  /// Once in a run, where stores have accounts: offers to tie the two when neither belongs to another one.
  static void CheckAccount();
  static void CheckInternal();
  /// Asks the game server whose the store's account is. `showSwitch` offers to change to that player.
  static void CheckAccountRequest(const std::string& longUserId, bool showSwitch);
  /// The store's account belongs to the player whom `account` shows: asks whether the present one wants to change to
  /// him.
  static void AskForSwitch(const Dictionary& account, Action<> cancelled, Action<> confirmed);

 private:
  static void OfferSwitch(const Dictionary& account);
  static void OfferBinding();

  static bool _isChecked;
};
