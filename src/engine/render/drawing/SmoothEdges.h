#pragma once
#include <span>

#include "engine/render/ColorBytes.h"

/// Smooths the steps along slanted edges of a picture, which has rows of so many pixels: wherever the border between
/// two colours jumps by a pixel, both are mixed on the way there, as if they met in a straight line.
void SmoothEdges(std::span<ColorBytes> pixels, int width);
