#pragma once
#include <string>

#include "engine/object/Routine.h"

/// Installs and loads the shipped content, as the start of the game does.
TaskHandle OpenContent();

/// Shows one page by itself, for a look at it while it is being made:
///   Stage("GalleryPage", {Tab = 2})
///   Stage("MainPage", {Gold = 5, OwnerPlanes = "[101]"})
/// It opens the scene "Stage" and the shipped content if need be. The page gets the parameters as from any other
/// caller; for the main page they are what the game server says of the player.
TaskHandle Stage(const std::string& page, const Value& param = {});
