#pragma once
#include <GLES3/gl3.h>

// The graphics card. Only the drawing code includes this.

/// False before the screen opens, and at the end of the program: then there is nothing to free.
bool HasCard();
/// Whoever draws before the screen has been opened does it off screen.
void RequireCard();
