#pragma once
#include "engine/type/Type.h"

/// Where a class is declared: "ui/lobby/MainPage.h". Empty for class templates.
std::string_view HeaderOf(const Type& type);
