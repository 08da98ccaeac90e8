-- The client has started; a wait of 0.05 s takes three frames. The code tells that the script came to its end.
local before = Clock.FrameCount()
coroutine.yield(Seconds(0.05))
assert(Clock.FrameCount() - before == 3)
Frame.Quit(7)
