#pragma once
#include <GLES3/gl3.h>
// Needs the types above.
#include <GLES2/gl2ext.h>

// The graphics card. Only the drawing code includes this.

/// False before the screen opens, and at the end of the program: then there is nothing to free.
bool HasCard();
/// Opens a card that draws off screen, if the screen has not been opened yet.
void RequireCard();
/// Whether there is no card: then the processor draws, and each pixel is expensive.
bool DrawsInSoftware();

/// Whether surfaces seen at a flat angle stay sharp. Without a graphics card they don't: it takes three times as long.
bool HasAnisotropy();

/// GL_BGRA_EXT where it can be had: without a graphics card, pictures in this order are drawn four times as fast.
GLenum PixelOrder();
