#pragma once

struct SDL_Window;

/// Whether somebody makes a window as large as it asks to be. On a bare X server nobody does, and only the corner of a
/// full screen would show.
bool HasWindowManager(SDL_Window* window);
