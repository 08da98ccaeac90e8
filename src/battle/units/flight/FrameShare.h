#pragma once

/// For something that again and again comes nearer to its target by a share of the way that is left: the share for this
/// frame, so that it takes equally long at every frame rate. `share` is that of a sixtieth of a second.
float FrameShare(float share);
