-- A new login changes nothing that a player has. He plays without any plan, and then logs in anew: with another start of the client, which
-- has only the files that this one leaves, and here. Both have to know the same of him as before. Other luck, in the folder of a build:
-- ../tests/walk laws/new-login.lua --seed 2
require("wander")
require("compare")

-- What may differ, and why.
local mayDiffer = {
  ["Profiles.FriendSysProfile"] = "others play on; who is a friend stands in People",
  ["Profiles.TeamProfile"] = "so does his team, and nobody forgets one that he has left",
  ["Marks.TeamGift"] = "a login may bring a gift from one of his team",
  ["Profiles.GoldenHelmetRankProfile"] = "comes when he looks at the ranking",
  ["Profiles.SeenProfile"] = "reads what is stored when somebody asks",
  ["Profiles.NavalBattlePlaneProfile"] = "so does this one",
  ["Profiles.GrowUpProfile._received"] = "may name a reward twice that he has just taken",
  ["Profiles.PremiumProfile._snapshot"] = "is of the last battle",
  ["PushPlane"] = "the hangar opens with new offers when they are due",
  ["Profiles.PlaneProfile.LastGotPlane"] = "leads him to a plane that he has just got",
  ["Profiles.IAPRecordProfile.tokenFirstPurchase"] = "is of the purchase under way",
  ["Profiles.WeaponProfile._amounts.[1-4]1$"] = "nobody runs out of free weapons, and only the client counts their shots",
  ["RwdProfile._updateTime"] = "is the moment when somebody has first asked for a period's record",
  ["Career.LastMissionId"] = "the career opens where he has begun his last mission, until the client ends",
  ["Settings._isGravity"] = "each page sets it before it asks",
  ["Stored.*_AutoPop_"] = "what greets him on the main page comes once a day",
  ["Stored.*_StoreDiamondOffer"] = "once there is no offer, the next one is new again",
  ["_jsonContent"] = "what was read from it is compared",
}

-- Fails for what has changed between two looks at what is known.
local function compare(before, now, where, tapped)
  local lines = {}
  local function look(way)
    if before[way] == now[way] or matches(way, mayDiffer) then return end
    lines[#lines + 1] = ("%s was %s, and is %s"):format(way, before[way] or "nothing", now[way] or "nothing")
  end
  for way in pairs(before) do look(way) end
  for way in pairs(now) do if not before[way] then look(way) end end
  if #lines == 0 then return end
  table.sort(lines)
  error(("He logs in %s, and what he has is another:\n%s\nBefore that he has tapped %s"):format(where, table.concat(lines, "\n"),
    table.concat(tapped, ", ", math.max(1, #tapped - 30))), 0)
end

-- What another start of the client knows, which has only the files that this one leaves.
local starts = 0
local function startAgain()
  starts = starts + 1
  local folder = "players/start" .. starts
  local function read(file) return Tarn.TextFileHelper.ReadTextFromFile(Folders.Writable .. "/" .. file) end
  Common.PersistentDataUtils.SaveData(folder .. "/settings.json", read("settings.json"))
  partner("start" .. starts, [[
    require("compare")
    login()
    wait(RealSeconds(3))
    Common.PersistentDataUtils.SaveData("known.json", Json.Write(known()))
    done()
  ]])()
  return Json.Parse(read(folder .. "/known.json"))
end

local function logInAgain()
  TempData.Inst():Pop("LastEnterMode")  -- or the hangar would open with the page of his last battle
  login()
end
-- Leads to the main page, wherever he is. He gives a battle up: who only closes the client comes back into it.
private(TarnGUI.HUDPage)
local function comeHome()
  repeat
    if Scenes.Find("Level1").Valid then
      ProfileMgr.LocalSettings():SetAgreePolicy(true)  -- he may have taken that back
      logInAgain()
    end
    await("the end of loading", function() return not Scenes.Find("Level3").Valid end)
    if Scenes.Find("Level4").Valid and not BattleManager.IsGameOver() and not TutorialMgr.IsWork() then
      await("the battle", function() return GameRoomMgr.Inst().FinishLoadBattlefield end)
      PageMgr.HideAllPopPage()  -- one of them may have stopped the time
      if BattleContext.IsOnlineMode() then PageMgr.GetPage("HUDPage"):EarlyExit() end
      await("its end", function()
        if not BattleContext.IsOnlineMode() then Messenger.Broadcast("Surrender") end  -- a mission that has just begun doesn't hear yet
        return BattleManager.IsGameOver()
      end)
      wait(RealSeconds(3))
    end
    returnToHangar()
    wait(RealSeconds(8))  -- another battle may begin, which he has asked for
  until isInHangar()
  home()
end

-- Somebody looks at his card.
private(Identifys)
local function lookAtHim()
  local own, answered = Identifys._userId
  Identifys._userId = "somebody"
  AsyncJsonRPC.Request(ServerConfig.Url(), GameFramework.GameConfig.Region(), {Method = "GetPlayerInfo", Values = {UserProfile.Inst().id}},
    function() answered = true end)
  Identifys._userId = own
  await("his card", function() return answered end)
end

-- Some hours pass, and end the battles that he has left; each answer gives the services time for that. Then he gets money and a present. Whole
-- steps of two hours, in which his reputation recovers: so nothing begins while two starts of the client are compared.
local presents = {"FJ_105:1", "FJ_201:1", "FJ_203:1", "FJ_307:1", "DJ_1:2,DJ_2:1,DJ_11:1", "YG_3:5", "S0_5:2,S1_1:1", "VIP_7:1"}
local function letTimePass()
  for _ = 1, 4 do
    Clock.SetLead(Clock.Lead() + Random.Range(1, 3) * 7200)
    wait(RealSeconds(1))
    lookAtHim()
  end
  give("gold:300000,diamond:3000,powerFragment:300,powerShard:50,powerCrystal:30,darkCrystal:100,coinF:50,coinL:30,keyC:5," ..
    presents[Random.Range(1, #presents + 1)])
  wait(RealSeconds(3))
end

Clock.SetLead((1800 - os.time()) % 3600)  -- half past
login()
letTimePass()
for _ = 1, 5 do
  local tapped = playAtRandom(120)
  comeHome()
  letTimePass()
  local before = known()
  compare(before, startAgain(), "with another start of the client", tapped)
  logInAgain()
  wait(RealSeconds(3))
  compare(before, known(), "anew", tapped)
end
done()
