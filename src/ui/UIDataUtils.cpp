#include "ui/UIDataUtils.h"

#include "engine/text/Text.h"

std::string UIDataUtils::FormatFloat_D1(float v) { return Format("{0:0.#}", v); }
std::string UIDataUtils::FormatFloat_D2(float v) { return Format("{0:0.##}", v); }
std::string UIDataUtils::Float2Percentage(float v) { return FormatFloat_D2(v * 100) + "%"; }
