#include "battle/flow/status/BattleStatus_Online.h"

#include <algorithm>

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

int BattleStatus_Online::GetKillNpcCount() const { throw Error("The room's server doesn't tell kills."); }
int BattleStatus_Online::GetPlayerKilledCount() const { throw Error("The room's server doesn't tell deaths."); }

// ---------------------------------------------------------------- reading

static Camp CampOf(const Dictionary& player) { return player.GetInt("c") == 2 ? Camp::Blue : Camp::Red; }

static float AverageMedal(const Dictionary& players, Camp camp) {
  float sum = 0;
  int count = 0;
  for (const auto& [_, player] : players) {
    if (CampOf(player.Entries()) != camp) continue;
    sum += static_cast<float>(player.Entries().GetInt("md"));
    count++;
  }
  return sum / static_cast<float>(std::max(count, 1));
}

/// A player who ran away never wins, and is the last where everyone is ranked.
static void Judge(BattleStatus_Online& status) {
  if (GameModeHelper::IsNullCampMode(status.gameMode)) {
    if (!status.legalFinishGame) status.fightRank = 8;
    return;
  }
  if (status.gameMode == GameMode::REALTIME_FREE_FLIGHT) return;
  const int lead = status.OwnScore() - status.OpponentScore();
  const bool mayWin = status.legalFinishGame || GameModeHelper::IsPracticeMode(status.gameMode);
  status.gameResult = lead < 0 ? GameResult::Lose : lead > 0 && mayWin ? GameResult::Win : GameResult::Planish;
}

int BattleStatus_Online::OwnScore() const { return camp == Camp::Blue ? score_blue : score_red; }
int BattleStatus_Online::OpponentScore() const { return camp == Camp::Blue ? score_red : score_blue; }

Ref<BattleStatus_Online> BattleStatus_Online::Read(const Dictionary& told, int hashCode, int userId) {
  const std::string key = std::to_string(hashCode);
  const Dictionary& players = told["players"].Entries();
  const Dictionary& me = players[key].Entries();
  const auto mode = ParseEnum<GameMode>(told["gameMode"].Text());
  // The quick match is no battle of its own, but a room may name what the player has chosen.
  const bool isOnline = mode && (GameModeHelper::IsOnlineMode(*mode) || *mode == GameMode::REALTIME_VER_QuickMatch);
  if (!isOnline || me.Size() == 0) return nullptr;

  const auto status = New<BattleStatus_Online>();
  status->gameMode = *mode;
  status->hashCode = hashCode;
  // The players of one battle draw different rewards. The sum wraps, as the server's does.
  status->seed = static_cast<int>(static_cast<uint32_t>(told.GetInt("random")) + static_cast<uint32_t>(userId));
  status->events = told["events"].Items();
  status->medal = me.GetInt("md");
  status->fightScore = me.GetFloat("_sc");
  status->camp = CampOf(me);
  for (const Value& plane : me["pln"].Items()) status->planes.push_back(plane.To(0));
  status->playEntry = me.GetInt("pe");
  status->teamHonor = me["_th"].Entries();
  status->reputation = me.GetInt("_rp");
  status->legalFinishGame = me.GetInt("aa", 1) == 1 || me.GetInt("ee") != 0 || me.GetInt("wg") != 0;
  status->isPaid = me.GetInt("pd") == 1;
  status->hasAnyOtherRealPlayer = std::ranges::any_of(
      players, [&](const auto& player) { return player.Key.Text != key && player.Value.Entries().GetInt("ai") == 0; });
  status->premium.FromJson(me["prm"].Text());

  const Dictionary& battle = told["battle"].Entries();
  status->score_red = battle.GetInt("Red");
  status->score_blue = battle.GetInt("Blue");
  status->fightRank = battle.GetInt(key);
  status->avgMedal_blue = AverageMedal(players, Camp::Blue);
  status->avgMedal_red = AverageMedal(players, Camp::Red);
  Judge(*status);
  return status;
}
