-- Poses planes, ships and whatever else meets there for the pictures that `modes.py` takes.
--
-- Each thing stands so much to the right of the eye, above and ahead of it, or on the "sea". It is turned against the eye's own view: nose
-- down, to the right, and over to the left.
local CARD = {512, 768}  -- the middle is seen at any form of the screen, the rest at some
local WIDE = {384, 216}
local TALL = {568, 800}
local BANNER = {780, 378}
local SCREEN = {1720, 1024}  -- behind a page: wide screens cut off sky and ground, narrow ones the sides

local function plane(id, at, turn, coat) return function(pose) pose:Plane(id, at, turn, coat) end end
local function thing(name, at, turn, size) return function(pose) pose:Thing(name, at, turn, size) end end
local function blast(name, at, seconds) return function(pose) pose:Blast(name, at, seconds) end end
local function shot(at, turn, ahead) return function(pose) pose:Shot(at, turn, ahead) end end

-- Name: size, landscape, where the eye is, how far it looks down and to which side, and what it sees.
local pictures = {
  -- ---------------------------------------------------------------- title, and what is loading
  Sign_In_2580X1536 = {SCREEN, "XS", {0, 900, 0}, {-6, 340}, plane(302, {5.4, -1.1, 26}, {12, 222, 44}), plane(201, {1, 15.6, 80}, {12, 222, 34}), plane(201, {22, 19, 92}, {12, 222, 34})},
  Loading_2580X1536 = {SCREEN, "HM", {-2000, 600, 1000}, {-5, 200}, plane(302, {-2.5, 0.3, 25}, {12, 222, 44}), plane(201, {-25, 11, 78}, {12, 222, 34}), plane(201, {-5, 19, 92}, {12, 222, 34})},
  -- ---------------------------------------------------------------- alone
  GameMode_SURVIVAL = {CARD, "HG", {0, 900, 0}, {-2, 40},
    plane(205, {1, -6, 50}, {-12, 12, -24}), plane(303, {-11, 6, 95}, {6, 176, 20}), plane(306, {7, 11, 105}, {6, 184, -14}), plane(206, {15, 2, 130}, {4, 186, 8}), plane(105, {-7, 20, 150}, {4, 178, 4})},
  GameMode_CAREER = {CARD, "HD", {0, 600, 0}, {-2, 0}, plane(101, {1, -5, 42}, {-24, 32, 24}), plane(302, {-3, 6, 75}, {-20, 34, 20}), plane(401, {11, 16, 105}, {-18, 36, 16})},
  GameMode_LABS_NAVAL_BATTLE = {CARD, "HD", {0, 110, 0}, {5, 0}, thing("Yubari", {-6, "sea", 380}, {0, 225, 0}), plane(102, {0, 5, 52}, {14, 10, 20})},
  GameMode_LEVEL_RACE = {CARD, "HM", {0, 700, 0}, {-2, 30}, plane(203, {2, -5, 42}, {-10, -20, 30}), plane(206, {-7, 4, 75}, {-12, -22, 34}), plane(210, {-19, 14, 130}, {-14, -24, 30})},
  GameMode_LEVEL_RACE_X2 = {CARD, "XS", {0, 700, 0}, {-2, 200}, plane(305, {0, -5, 42}, {-20, 10, -30}), blast("OtherPlaneExplosion", {10, 34, 260}, 0.6), plane(108, {-12, 9, 110}, {0, 60, 30})},
  -- ---------------------------------------------------------------- ranked
  GameMode_REALTIME_VER_QuickMatch = {CARD, "HL", {0, 900, 0}, {-4, 200}, plane(401, {0, 0, 38}, {-38, 28, 24})},
  GameMode_REALTIME_VER_4V4 = {CARD, "HD", {0, 900, 0}, {-2, 120},
    plane(201, {-4, -9, 58}, {-10, 24, 20}), plane(201, {6, -4, 68}, {-10, 24, 20}), plane(201, {-12, -2, 82}, {-10, 24, 20}), plane(201, {0, 4, 92}, {-10, 24, 20}),
    plane(302, {8, 13, 120}, {8, 200, -20}), plane(302, {19, 18, 130}, {8, 200, -20}), plane(302, {1, 21, 142}, {8, 200, -20}), plane(302, {14, 28, 152}, {8, 200, -20})},
  GameMode_REALTIME_VER_2V2 = {CARD, "HG", {0, 900, 0}, {-2, 120},
    plane(303, {-4, -8, 50}, {-12, 40, 30}), plane(303, {5, -2, 62}, {-12, 40, 30}), plane(205, {-6, 9, 78}, {10, 150, -30}), plane(205, {6, 13, 92}, {10, 150, -30})},
  GameMode_REALTIME_VER_1V1 = {CARD, "HM", {0, 700, 0}, {-2, 120}, plane(302, {-1, -6, 44}, {-24, 40, 40}), plane(306, {3, 8, 52}, {14, 214, -35})},
  -- ---------------------------------------------------------------- events
  GameMode_REALTIME_ACT_BDB = {CARD, "HD", {-3640, 150, -420}, {10, 292}, plane(102, {-1, 5, 50}, {16, 20, -26}), blast("GroundUnitExplosion", {0, -30, 400}, 0.5)},
  GameMode_REALTIME_ACT_CFB = {CARD, "HL", {0, 700, 0}, {-2, 60}, thing("Flag", {3, 2, 62}, {0, 160, 0}, 3), plane(108, {-2, -6, 42}, {-14, 40, 30})},
  GameMode_REALTIME_ACT_TSC = {CARD, "XS", {0, 900, 0}, {-2, 300},
    plane(210, {-5, -7, 48}, {-8, 20, 16}), plane(210, {6, -2, 62}, {-8, 20, 16}), blast("OtherPlaneExplosion", {14, 38, 260}, 0.5), plane(104, {-10, 11, 95}, {10, 150, 40})},
  GameMode_REALTIME_ACT_SC = {CARD, "HY", {0, 900, 0}, {-2, 300}, plane(108, {-2, -8, 50}, {-10, 60, 30}), plane(210, {4, 1, 56}, {-30, -30, -40}), plane(104, {-7, 9, 80}, {10, 120, 20}), plane(202, {9, 15, 96}, {20, 240, -20})},
  GameMode_REALTIME_ACT_MELEE = {CARD, "HM", {0, 900, 0}, {-2, 240},
    plane(206, {4, -8, 50}, {-20, -40, -30}), plane(105, {-5, 0, 58}, {-10, 70, 50}), plane(307, {7, 7, 80}, {10, 220, 30}), plane(103, {-8, 13, 88}, {24, 140, -30}), plane(202, {0, 24, 135}, {0, 90, 10})},
  -- ---------------------------------------------------------------- the career's missions
  Mission_1 = {WIDE, "HM", {0, 700, 0}, {-2, 120}, plane(302, {-8, -4, 38}, {-14, 60, 40}), plane(306, {9, 5, 48}, {10, 230, -35})},
  Mission_2 = {WIDE, "HD", {0, 700, 0}, {2, 60}, plane(102, {4, 2, 34}, {4, 222, 14}), shot({4, 2, 34}, {4, 222, 0}, 14), shot({4, 2, 34}, {4, 222, 0}, 34)},
  Mission_3 = {WIDE, "HY", {0, 900, 0}, {0, 300}, plane(108, {-11, -6, 44}, {-10, 60, 30}), plane(210, {9, -3, 46}, {-30, -30, -40}), plane(104, {-12, 8, 64}, {10, 120, 20}), plane(202, {11, 11, 72}, {20, 240, -20})},
  Mission_4 = {WIDE, "HL", {0, 900, 0}, {-2, 200}, plane(903, {7, 5, 74}, {4, 150, -14}), plane(201, {-12, -6, 40}, {-12, 30, 20})},
  -- ---------------------------------------------------------------- naval missions
  Image_Mission_B = {CARD, "HY", {0, 60, 700}, {3, 150}, thing("Fubuki", {0, "sea", 185}, {0, 225, 0}), plane(101, {-2, 8, 50}, {4, 10, 20})},
  Image_Mission_A = {CARD, "HG", {-800, 60, 1900}, {3, 190}, thing("Tatsuda", {0, "sea", 235}, {0, 225, 0}), plane(205, {-2, 8, 50}, {4, 10, 20})},
  Image_Mission_A2 = {CARD, "HL", {-4568, 60, 862}, {3, 305}, thing("Yubari", {0, "sea", 290}, {0, 225, 0}), plane(206, {-2, 8, 50}, {4, 10, 20})},
  Image_Mission_S = {CARD, "HD", {-300, 60, 1600}, {3, 125}, thing("Mogami", {0, "sea", 360}, {0, 225, 0}), plane(306, {-2, 8, 50}, {4, 10, 20})},
  Image_Mission_X = {CARD, "HG", {-800, 60, 1900}, {3, 190}, thing("Mogami", {0, "sea", 360}, {0, 225, 0}), plane(402, {-2, 8, 60}, {4, 10, 20})},
}
for code, ship in pairs {FF = {"Fubuki", 330}, DD = {"Tatsuda", 420}, CL = {"Yubari", 510}, CA = {"Mogami", 620}, BC = {"Mogami", 600}, BB = {"Mogami", 580}} do
  pictures["warship_" .. code] = {TALL, "HY", {0, 70, 700}, {math.deg(math.atan(55, ship[2])), 150}, thing(ship[1], {0, "sea", ship[2]}, {0, 235, 0})}
end
-- Classes of planes in the level races, each with a landscape.
for class, look in pairs {B = {"HD", 105, 103}, A = {"HL", 210, 202}, S = {"HM", 312, 303}, X = {"HG", 405, 406}} do
  pictures["Image_BH_" .. class] = {CARD, look[1], {0, 700, 0}, {-2, 120}, plane(look[2], {0, 0, class == "X" and 36 or 38}, {12, 138, -44})}
  pictures["Image_DMR_" .. class] = {CARD, look[1], {0, 700, 0}, {-2, 120}, plane(look[3], {0, 0, class == "X" and 66 or 38}, {12, 222, 44})}
end
-- Seasons of the pass, with what `BEST` in tools/tables/tasks.py gives: the skin at its end, another one, and the plane.
for season, look in ipairs {{"HM", {-2, 120}, 30202, 20102, 307}, {"HD", {-2, 180}, 40102, 10102, 306}} do
  local land, view, best, skin, prize = table.unpack(look)
  local turn = {-10, 62, -42}
  local function painted(coat, at) return plane(coat // 100, at, turn, coat) end
  pictures["Cover_S" .. season] = {WIDE, land, {0, 700, 0}, view, painted(best, {0, 0, 25})}
  for _, language in ipairs {"EN", "CN"} do
    pictures["GH_Bg_S" .. season .. "_" .. language] = {BANNER, land, {0, 700, 0}, view,
      painted(best, {-3, -3, 30}), painted(skin, {13, 4, 46}), plane(prize, {-14, 9, 50}, turn)}
  end
end

-- `only` has the names of those that are wanted, if not all are.
local poses = {}
for name, picture in pairs(pictures) do
  if not only or only[name] then poses[#poses + 1] = {name, table.unpack(picture)} end
end
table.sort(poses, function(a, b) return a[1] < b[1] end)

wait(Stage("GalleryPage"))  -- brings the content
private(PlaneMiscCfgData)
local looks = CfgDataCollection.GetPlaneMiscCfgData()
local Pose = {}
Pose.__index = Pose

-- Things that fly arrive at their place when the picture is taken, and leave behind them what they do in a battle.
function Pose:Put(object, at, turn, speed)
  local floats = at[2] == "sea"
  local place = self.eye:PointToWorld(Vector(at[1], floats and 0 or at[2], at[3]))
  if floats then place = Vector(place.x, 0, place.z) end
  object:SetRotation((floats and Euler(0, self.yaw, 0) or self.eye:Rotation()) * Euler(table.unpack(turn)))
  object:SetPosition(place)
  if speed then self.flying[#self.flying + 1] = {object, place, speed} end
end

function Pose:Plane(id, at, turn, coat)
  local isBoss = id > 900
  local name = isBoss and "BOSS" .. id - 900 or looks:GetPlanePrefabName(id)
  local plane = Instantiate(Loader.PlayerPlanePrefabLoader(name))
  plane:Find("Body"):Get(PlaneMaterialLoader):Load(looks:GetPlaneMaterialName(coat or id * 100), true, true, false)
  if plane:Find("LZ") then plane:Find("LZ"):SetActive(false) end  -- its wheels
  if not isBoss then AppearanceControl.EquipEngineInBattlefield(id, plane) end
  self:Put(plane, at, turn, 160)
  AppearanceControl.EquipTrail(plane, false)
end

function Pose:Thing(name, at, turn, size)
  local thing = Instantiate(Loader.GameEctPrefabLoader(name))
  thing:SetLocalScale(Vector(1, 1, 1) * (size or 1))
  self:Put(thing, at, turn)
end

function Pose:Shot(at, turn, ahead)
  local shot = Instantiate(Loader.FakeBulletLoader():Owner())
  shot:Get(BulletDisplay):BindCannon(21)
  self:Put(shot, at, turn)
  shot:SetPosition(shot:Position() + shot:Forward() * ahead)
end

function Pose:Blast(name, at, seconds)
  self.blasts[#self.blasts + 1] = {name, self.eye:PointToWorld(Vector(table.unpack(at))), seconds}
end

for _, pose in ipairs(poses) do
  local name, size, land, eye, look = table.unpack(pose)
  Random.Seed(1)  -- the same clouds each time
  wait(Scenes.LoadAsync(land))
  Screen.Resize(size[1] * 2, size[2] * 2)  -- for smooth edges
  local taken = setmetatable({eye = SceneObject.Create("eye"), yaw = look[2], flying = {}, blasts = {}}, Pose)
  taken.eye.Tag = "Main"
  taken.eye:SetRotation(Euler(look[1], look[2], 0))
  taken.eye:SetPosition(Vector(table.unpack(eye)))
  local camera = taken.eye:Add(Camera)
  camera.Near, camera.Far, camera.FieldOfView = 2, 18000, 40
  for i = 6, #pose do pose[i](taken) end

  local moment, left = Clock.Real() + 2, 2
  while left > 0 do
    left = math.max(moment - Clock.Real(), 0)
    for _, it in ipairs(taken.flying) do it[1]:SetPosition(it[2] - it[1]:Forward() * (it[3] * left)) end
    for i = #taken.blasts, 1, -1 do
      local blast, place, seconds = table.unpack(taken.blasts[i])
      if left <= seconds then
        local burst = Instantiate(Loader.ExplosionLoader(blast))
        burst:SetPosition(place)
        burst:Get(ExplosionParticleSystem):MakeEffect()
        table.remove(taken.blasts, i)
      end
    end
    if left > 0 then wait(NextFrame) end
  end
  wait(EndOfFrame)
  Screen.Save(Folders.Writable .. "/" .. name .. ".png")
end
Frame.Quit()
