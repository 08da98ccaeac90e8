-- The game's main script: it runs once all content is loaded. The client calls the global functions below; more
-- corrections of the game's methods belong here, too: see "Replacing a method" in ARCHITECTURE.md.

--- Which clip shows the player's entry: they take turns, and each battle begins with another one.
local planes = -1
function GetPlayerEnterAnimIdx(gameMode, playerPlaneIdx, maxClipCnt)
  if playerPlaneIdx == 0 then planes = planes + 1 end
  return maxClipCnt > 0 and (planes + playerPlaneIdx) % maxClipCnt or 0
end

--- The landscape of the next online battle.
function GetPvpTerrain()
  local terrains = {TerrainName.HD, TerrainName.HM, TerrainName.HL, TerrainName.XS, TerrainName.HG, TerrainName.HY}
  return terrains[math.random(#terrains)]
end

--- How near a missile has to come. Against people a little nearer than in missions.
function GetMissileColliderSize(gameMode, missilePrecision)
  local online = gameMode >= GameMode.REALTIME_VER_1V1 and gameMode <= GameMode.REALTIME_PRACTICE_2V2
  return missilePrecision * (online and 0.8 or 1)
end

--- How the player's medals change. A victory over a stronger side brings more, a defeat by it costs less. Nobody loses
--- more than he has.
function CalcMedal(gameResult, myTeamMedal, opponentMedal)
  local expected = 1 / (1 + 10 ^ ((opponentMedal - myTeamMedal) / 400))
  local change = 32 * ((gameResult + 1) / 2 - expected)
  return math.max(math.floor(change + 0.5), -math.floor(myTeamMedal))
end
