-- From the hangar into a battle of his own.
login()
RealtimeHelper.OfflineMode(GameMode.SURVIVAL, TerrainName.HD)
await("the battle", function() return GameRoomMgr.Inst().FinishLoadBattlefield end)
assert(not Scenes.Find("Level3").Valid and Scenes.Find("Level4").Loaded and Scenes.Active().Name == "HD")
assert(BattleContext.GameMode == GameMode.SURVIVAL and BattlefieldMgr.Inst().GameTimeFromServer == 0)
done()
