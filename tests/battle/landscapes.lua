-- Every landscape opens by its name, with sea and sky, and below every place of the tables lies what should: bases stand
-- on land, ships in open water, and planes begin, return and carry flags far above all.
wait(Stage("GalleryPage"))  -- brings content and language
local land, water = LayerBit("Terrain"), LayerBit("Water")

-- How far the first thing below a place is, and whether that is water.
local function below(place)
  local hit = Raycast(place, {0, -1, 0}, 5000, land | water)
  assert(hit.Collider, "Nothing lies below " .. tostring(place))
  return hit.Distance, hit.Collider:Owner().Layer == FindLayer("Water")
end
local function isClear(place, room, what)
  assert(below(place) > room, what .. " is too low")
  for turn = 0, 330, 30 do
    local way = {math.cos(math.rad(turn)), 0, math.sin(math.rad(turn))}
    assert(not Raycast(place, way, room / 2, land).Collider, what .. " is too near to a hill")
  end
end

local bases, births = CfgDataCollection.GetBaseGuardBattleCoordCfgData(), BirthPointCfgData()
births:LoadConfig()
local ships = CfgDataCollection.GetNavalBattleUnitCoordCfgData()
for number, name in ipairs {"HD", "HM", "HL", "XS", "HG", "HY"} do
  local terrain = number - 1
  wait(Scenes.LoadAsync(name))
  assert(FindObject("Air/Sea") and FindObject("Air/Sky"), name)

  for side = 1, 2 do
    for unit = 1, name == "HY" and 0 or 6 do
      local what = name .. "'s unit " .. side * 10 + unit
      local facility = unit < 3 and FindObject("Bases/Facility" .. side * 10 + unit)
      if facility then
        assert(below(facility:PointToWorld({0, 150, -31})) > 100, "planes crash in the air above the roof of " .. what)
        facility:SetActive(false)  -- it stands right there
      end
      local height, isWater = below(bases:GetCoord(terrain, side * 10 + unit).Position)
      assert(height < 2 and not isWater, what .. " does not stand on land: " .. height)
      assert(unit > 2 or facility, what .. " is not to be seen")
    end
    isClear(bases:GetCoord(terrain, 30 + side).Position, 500, name .. "'s flag")
  end

  for _, mode in ipairs {"REALTIME_VER_1V1", "REALTIME_VER_5V5", "REALTIME_ACT_MELEE"} do
    local points = births:GetBirthPoints(GameMode[mode], terrain)
    for i, point in ipairs(points) do isClear(point.Position, 800, name .. "'s birth " .. i) end
  end

  for x, y, z in Loader.ConfigLoader("revivePointData").Text:gmatch('"([^,"]+),([^,]+),([^|]+)|') do
    isClear(Vector(tonumber(x), tonumber(y), tonumber(z)), 800, name .. "'s place to return to")
  end

  if ships:GetCoord(name .. "_Ship1").position.y > 0 then
    for i = 1, 8 do
      local ship = ships:GetCoord(name .. "_Ship" .. i).position
      for _, way in ipairs {{0, 0}, {250, 0}, {-250, 0}, {0, 250}, {0, -250}} do
        local _, isWater = below({ship.x + way[1], 300, ship.z + way[2]})
        assert(isWater, name .. "'s ship " .. i .. " runs aground")
      end
    end
    isClear(ships:GetCoord(name .. "_Player").position, 500, name .. "'s naval start")
  else
    assert(name == "HM" or name == "XS", name .. " has no ships")
  end
end
wait(Scenes.LoadAsync("JCPD"))
assert(FindObject("PlanesRoot") and FindObject("Field/Runway"), "The airfield has no place for planes")
done()
