-- Tweens, touches, keys, sounds and clips in the running client.
local object = SceneObject.Create("object")
local notes = ""
local function note(text) return function() notes = notes .. text .. " " end end

local move = MoveTo(object, {0, 3, 0}, 0.1):Ease(Ease.Linear):OnComplete(note("moved")):Keep()
local sequence = Sequence.Create(object)
sequence:Append(ScaleTo(object, {2, 2, 2}, 0.05)):AppendCallback(note("grown")):AppendDelay(0.1):OnComplete(note("done"))
wait(move:Ended())
assert(object:Position().y == 3 and object:LocalScale().x == 2)
wait(sequence:Ended())
assert(notes == "grown moved done ", notes)
move:ChangeValues({0, 0, 0}, {0, 6, 0})
move:Restart()
assert(object:Position().y == 0 and move:IsPlaying())
move:Complete()
assert(object:Position().y == 6 and not move:IsPlaying())
KillTweens(object)
local seen, frame = {}, Clock.FrameCount()
wait(Animate(object, 1, 3, 0.05, function(v) seen[#seen + 1] = v end):Ease(Ease.Linear):Ended())
assert(seen[1] == 1 and seen[#seen] == 3 and #seen == Clock.FrameCount() - frame)

Input.FeedTouch(0, TouchPhase.Began, {100, 50})
Input.FeedAcceleration(Vector(0.5, 0, -0.5))
Input.FeedKey(Key.Back, true)
wait(NextFrame)
assert(#Input.Touches() == 1 and Input.Touches()[1].Position.x == 100 and Input.KeyDown(Key.Back))
assert(Input.Acceleration().x == 0.5)
Input.FeedTouch(0, TouchPhase.Ended, {100, 50})
Input.FeedKey(Key.Back, false)
wait(NextFrame)
assert(Input.Touches()[1].Phase == TouchPhase.Ended)

local speaker = object:Add(AudioSource)
speaker:Play()
assert(not speaker:IsPlaying()) -- a missing clip is silence

local clip = Clip()
local track = Clip.Track()
track.Property = "LocalPosition.x"
track.Curve:Add({Time = 0, Value = 5})
clip.Tracks = {track}
local player = object:Add(ClipPlayer)
player.Default = clip
assert(player:Play())
wait(NextFrame)
assert(object:Position().x == 5 and not player:IsPlaying())
done()
