#pragma once
#include "engine/ui/text/Text.h"

namespace CustomUI {

/// The text of the game's pages.
class CustomText : public Text {};

}  // namespace CustomUI
