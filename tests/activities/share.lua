-- A pilot shares a picture of his planes: the first time is worth diamonds, and it counts for the day.
login()
local picture = Texture.StandIn()
local function share()
  tap("PopPage_SharePage/Panel/Body/Btn_Share")
  assert(open("ConfirmPage").Message:find(Folders.Writable .. "/shareImage_", 1, true))  -- he reads where it is
  tap("ConfirmPage/Panel/Body/One/Btn_Center")
  closed("ConfirmPage")
end
for time, diamonds in ipairs({20, 0}) do
  local before = ResHelper.GetResAmount("diamond")
  PageMgr.ShowPopPage("PopPage_SharePage", {texture = picture, flag = 3})
  local page = open("PopPage_SharePage")
  assert(page.HasShared == (time == 2))
  share()
  await("the diamonds", function() return ResHelper.GetResAmount("diamond") == before + diamonds end)
  if time == 2 then share() end  -- the same picture once more
  tap("PopPage_SharePage/Panel/Btn_Close")
  closed("PopPage_SharePage")
end
local profile = ProfileMgr.DailyTaskProfile()
local shared
for slot = 1, 10 do
  local task = profile:GetDailyTaskRecordDetail(slot)
  if task and task.id == 40 then shared = task end
end
assert(shared.current == 3)
done()
