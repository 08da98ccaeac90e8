/*
 * Sets ObbLoaded one frame after the routine starts, downloading nothing.
 */
#include "platform/ObbManager.h"

Routine ObbManager::DownloadOBB() {
  co_await NextFrame;
  ObbLoaded = true;
}
