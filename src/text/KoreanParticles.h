#pragma once
#include <string>

/// Korean says "전투기를", but "도색을": the last sound of a word chooses what follows it. Texts for any word have
/// "을(를)" or
/// "(으)로" there, and this puts the right one. Behind words of other languages both stay, since nobody knows how they
/// sound.
std::string ChooseParticles(const std::string& text);
