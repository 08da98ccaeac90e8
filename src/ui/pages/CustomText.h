#pragma once
#include "engine/ui/Text.h"

namespace CustomUI {

/// The text of the game's pages.
class CustomText : public Text {};

}  // namespace CustomUI
