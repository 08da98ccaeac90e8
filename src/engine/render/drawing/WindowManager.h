#pragma once
#include <optional>

struct SDL_Window;
union SDL_Event;

/// Whether there is a window manager, which makes a window as large as it asks to be. On a bare X server there is none,
/// and only the corner of a full screen would show.
bool HasWindowManager(SDL_Window* window);

/// Whether another program has just taken the keyboard for itself alone, or this one has it back: true or false; none
/// for all other events. A locked display takes it so, and leaves the window its focus.
std::optional<bool> TakesKeyboard(const SDL_Event& event);
