#pragma once
#include <GLES3/gl3.h>
// Needs the types above.
#include <GLES2/gl2ext.h>

// The graphics card. Only the drawing code includes this.

/// False before the screen opens, and at the end of the program: then there is nothing to free.
bool HasCard();
/// Whoever draws before the screen has been opened does it off screen.
void RequireCard();
/// There is no card: the processor draws, and each pixel is dear.
bool DrawsInSoftware();

/// Surfaces that are seen at a flat angle can stay sharp. Without a graphics card that takes three times as long.
bool HasAnisotropy();

/// GL_BGRA_EXT where it can be had: without a graphics card, pictures in this order are drawn four times as fast.
GLenum PixelOrder();
