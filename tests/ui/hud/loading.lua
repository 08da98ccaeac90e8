-- Before an online battle everybody sees who comes, and whose bar is full. It begins once all are there.
wait(Stage("GalleryPage"))
local room, Key = GameRoomMgr.Inst(), CloudMsgKey
room.GameMode, room.TerrainName, room.MyCamp = GameMode.REALTIME_VER_2V2, TerrainName.HL, Camp.Blue
local coat = CfgDataCollection.GetCoatCfgData():GetDefaultCoat(101)
local function player(id, camp, more)
  local record = {[Key.UserId] = id, [Key.NickName] = "<color=#FF0000>" .. id, [Key.Camp] = camp, [Key.PlaneIds] = {101}, [Key.CoatIds] = {coat, coat}}
  for key, value in pairs(more or {}) do record[key] = value end
  return record
end
room.ActorsProperties = {
  player("mate", Camp.Blue, {[Key.LoadingState] = true}), player("foe", Camp.Red), player("seat", Camp.Red, {[Key.ActorNr] = 501}),
  {[Key.UserId] = "me", [Key.Camp] = Camp.Blue, [Key.PlaneIds] = "nonsense", [Key.LoadingState] = true}}
FindObject("Canvas/UIParent/GalleryPage"):SetActive(false)
PageMgr.ShowBasePage("BattlefieldLoadingPage")
local page = open("BattlefieldLoadingPage")
wait(NextFrame)
assert(#page.TopList == 2 and #page.BottomList == 2 and page.TopList[1].Progress == 1 and page.TopList[2].UserAlias == "")
wait(Seconds(7))
assert(page.BottomList[2].Progress == 1 and page.BottomList[1].Progress <= 0.5 and not room.LoadingScnenDisplyEnd)
room.PlayerLoadingStates = {foe = true}
await("the battle", function() return room.LoadingScnenDisplyEnd end, 4)
done()
