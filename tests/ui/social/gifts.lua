-- Another player has given something: once the player has read who it was, the hangar welcomes it.
login()
local function read(id, key, ...)
  ProfileMgr.GiftMsgProfile():LoadProfile({["#giftMsg"] = '[{"pId": 101, "pNm": "Eve", "rId": "' .. id .. '"}]'})
  tap("MainPage/Canvas1/Top/Economy/Mail")
  local page = open("PopPage_GiftMsg")
  local text = key and LanguageManager.GetValue(key, "Eve", ...) or ""
  assert(page.Msg == text, page.Msg)
  tap("PopPage_GiftMsg/Panel/Body/Btn_Ok")
  closed("PopPage_GiftMsg")
end

give("FJ_201:1")
read("FJ_201", "ReceivePlaneMsg", LocalizeUtils.GetPlaneName(201))
await("the plane on the stand", function() return Han.Inst().CurrentPlaneId == 201 end)

read("TZ_30201", "ReceivePaintingMsg", LocalizeUtils.GetCoatName(30201))
local waits = LanguageManager.GetValue("ReceiveNewPaintingTip", LocalizeUtils.GetCoatName(30201), LocalizeUtils.GetPlaneName(302))
await("the note on its plane", function() return TipsMar.Inst():AnimatedObject().label.Content == waits end)
assert(Han.Inst().CurrentPlaneId == 201)

read("unknown")
done()
