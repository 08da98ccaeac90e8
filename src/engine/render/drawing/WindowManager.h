#pragma once

struct SDL_Window;

/// Whether there is a window manager, which makes a window as large as it asks to be. On a bare X server there is none,
/// and only the corner of a full screen would show.
bool HasWindowManager(SDL_Window* window);
