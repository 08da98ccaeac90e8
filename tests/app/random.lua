-- Somebody taps, drags, types and presses keys without any plan, in hangar and battles. Nothing breaks, there is always a way on, and
-- in the end his money is what the server says. Other luck, in the folder of a build: ../tests/walk app/random.lua --seed 2
login()
local keys = {Key.W, Key.A, Key.S, Key.D, Key.Space, Key.F, Key.G, Key.X, Key.Q, Key.E, Key.R, Key.V, Key.T, Key.C, Key.Z, Key.Tab, Key.Back}
local function any(list) return list[Random.Range(1, #list + 1)] end
local function anywhere() return Vector2(Random.Range(0.0, Screen.Width()), Random.Range(0.0, Screen.Height())) end

-- What he might tap. A list of a hundred rows counts as one thing, and now and then he would like to leave.
local function choose()
  local kinds, names = {}, {}
  for _, object in ipairs(InReach()) do
    local kind = object.Name:gsub("%d+", "")
    if not kinds[kind] then names[#names + 1], kinds[kind] = kind, {} end
    table.insert(kinds[kind], object)
  end
  local exit = Random.Range(0, 5) == 0 and (kinds.Btn_Close or kinds.Btn_Return or kinds.Btn_Quit)
  return #names > 0 and any(exit or kinds[any(names)])
end

local lastWay = Clock.Real()
local function act()
  local leaves = FindText(LanguageManager.GetValue("ExitInfo"))
  local choice = Random.Range(0, 10)
  if leaves then PageMgr.GetPage("ConfirmPage"):OnTapLeftBtn()  -- or the game would end
  elseif choice == 0 then wait(Drag(anywhere(), anywhere(), 0.3))
  elseif choice == 1 then hold(any(keys), Random.Range(0.0, 2.0))
  elseif choice == 2 then enter("Äß1<b>")
  else
    local object = choose()
    if object then
      print(object.Name)
      wait(Tap(object))
      lastWay = Clock.Real()
    else  -- some views hide everything until they are touched
      local place = anywhere()
      wait(Drag(place, place, 0))
    end
  end
  if Clock.Real() > lastWay + 60 then
    local open = {}
    for _, page in ipairs(PageMgr.UIParent():Children()) do if page:Active() then open[#open + 1] = page.Name end end
    error("There is nothing left to tap on " .. table.concat(open, ", "))
  end
end

local last = Clock.Real() + 600
while Clock.Real() < last do
  act()
  check()
  wait(RealSeconds(Random.Range(0.0, 1.0)))
end

local user = UserProfile.Inst()
wait(Seconds(5))  -- until all he has asked for is answered
local gold, diamonds = user.Gold, user.Diamond
local answered = false
Client.Request({Method = "UpdateUserProfile", Values = {}}, function() answered = true end)
await("the server's word", function() return answered end)
assert(user.Gold == gold and user.Diamond == diamonds, "He has " .. user.Gold .. " and not " .. gold)
done()
