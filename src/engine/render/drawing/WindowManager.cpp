#include "engine/render/drawing/WindowManager.h"

#include <SDL2/SDL_events.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xatom.h>

bool HasWindowManager(SDL_Window* window) {
  SDL_SysWMinfo system;
  SDL_VERSION(&system.version);
  if (!SDL_GetWindowWMInfo(window, &system) || system.subsystem != SDL_SYSWM_X11) return true;

  // Every manager names a window of its own at the root.
  Display* const display = system.info.x11.display;
  Atom type;
  int format;
  unsigned long count = 0, rest;
  unsigned char* manager = nullptr;
  XGetWindowProperty(display, DefaultRootWindow(display), XInternAtom(display, "_NET_SUPPORTING_WM_CHECK", False), 0, 1,
                     False, XA_WINDOW, &type, &format, &count, &rest, &manager);
  if (manager) XFree(manager);
  return count > 0;
}

std::optional<bool> TakesKeyboard(const SDL_Event& event) {
  if (event.type != SDL_SYSWMEVENT || event.syswm.msg->subsystem != SDL_SYSWM_X11) return {};
  const XFocusChangeEvent& change = event.syswm.msg->msg.x11.event.xfocus;
  if (change.type == FocusOut && change.mode == NotifyGrab && change.detail != NotifyPointer) return true;
  // The keyboard may come back by way of a third program, to which the player has switched meanwhile.
  if (change.type == FocusIn && change.mode != NotifyWhileGrabbed) return false;
  return {};
}
