#pragma once

/// Which boosts of the player were active when the battle began.
struct PremiumSnapshot {
  bool exp = false;
  bool gold = false;
  bool attack = false;
  bool armor = false;
};
