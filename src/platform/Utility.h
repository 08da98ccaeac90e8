#pragma once
#include <string>

#include "engine/object/Routine.h"

class WebRequest;

namespace Common {

/// Questions about the machine, and what changes all of the client.
class Utility {
 public:
  /// Whether there is a way to the game server. The server itself is not asked.
  static bool InternetReachabe();
  /// Names the folder of the content: "Android".
  static std::string GetPlatformName();
  /// What the machine is like, for reports: a line for each name and value, in columns.
  static std::string GetSystemInfo();
  /// Changes the screen's size, and no camera draws meanwhile. The player alone decides whether it fills the display.
  static Routine SetResolution(int width, int height, bool fullscreen);
  /// A request that posts a JSON text, still to be sent.
  static Ref<WebRequest> PostJson(const std::string& url, const std::string& json);
  /// Forgets all settings, and all that was installed or downloaded.
  static void ResetAllData();
};

}  // namespace Common
