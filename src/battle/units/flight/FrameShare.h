#pragma once

/// What comes nearer to its target by the same share again and again: the share for this frame, so that it takes as
/// long at every frame rate. `share` is that of a sixtieth of a second.
float FrameShare(float share);
