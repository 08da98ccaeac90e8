#pragma once
#include <string>

/// Korean says "전투기를", but "도색을": the last sound of a word chooses the particle behind it.
/// Where any word may stand, texts have both particles, "을(를)" or "(으)로", and this leaves the right one.
/// Behind words of other languages both stay, since nobody knows how they sound.
std::string ChooseParticles(const std::string& text);
