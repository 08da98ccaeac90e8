-- The store's account belongs to another player. The game offers to change to that one; if the offer is closed unanswered, nothing changes.
wait(Stage("BlockPage"))
PageMgr.Hide("BlockPage")
UserProfile.Inst().id = 5
TutorialMgr.CompleteStage(TutorialStage.LearnFight, false)
local scene = SceneObject.Create("login")
scene:SetActive(false)
private(Level1)
local login = Task.Run(function() wait(scene:Add(Level1):OfferSwitch({UserAlias = "<size=99>Marta</size>", Exp = 100, UserId = "6"})) end)

local question = open("AccountQuestionPage")
assert(question.Message:find("Marta (", 1, true), question.Message)
question:OnTapClose()
await("the hangar", function() return Scenes.Find("Level2").Loaded end)
assert(Identifys.UserId() ~= "6")
done()
