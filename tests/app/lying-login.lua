-- A login that doesn't tell the player's planes, or what he has learned, makes no newcomer of him: he goes on, and the client
-- asks again.
login()
expect("ImportUserData")
local learned = '{"LearnFight": 1, "BuyPlane": 1, "Rename": 1, "PlaySuvive": 1, "BuyMissile": 1, "BuyEngine": 1, "T1": 1, "T2": 1}'
for key, truth in pairs({OwnerPlanes = "[102]", TutorialStage = learned}) do
  for _, told in ipairs({truth:sub(1, 4), "", {5}}) do
    set(key, told ~= "" and told or nil)
    Tarn.Utils.LoadToLevel1()
    tap("SelectServerPage/Place/Btn_Start")
    open("MainPage")
    await("the end of the login", function() return not Scenes.Find("Level1").Valid end)
    wait(Seconds(3))
    assert(not TutorialMgr.IsWork(), key .. " is " .. tostring(told) .. ", and the newcomers' guide begins")
  end
  set(key, truth)
  assert(TutorialMgr.KnowsPlayer())
end
done()
