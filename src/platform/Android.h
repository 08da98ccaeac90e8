#pragma once
#include <string>

#include "engine/type/Func.h"

/// What phones have and desktops don't: see `Device`.
class Android {
 public:
  // The buttons of a dialog.
  static constexpr int ButtonPositive = -1, ButtonNegative = -2, ButtonNeutral = -3;

  static std::string GetLanguage();
  static std::string GetCountry();
  static std::string GetWifiSSID();
  static std::string GetMetaData(const std::string& key);
  static bool AdbEnable();

  /// A dialog of the system. The callback gets the button; the positive one, too, when the dialog was cancelled.
  static void ShowDialog(const std::string& title, const std::string& message, const std::string& positive,
                         const std::string& negative, bool cancelable, Action<int> callback);
  /// A text that vanishes by itself.
  static void ShowToast(const std::string& text);
};

/// What the system remembers for the program.
class AndroidPrefs {
 public:
  static bool HasKey(const std::string& key);
  static std::string GetString(const std::string& key, const std::string& defaultValue);
  static int GetInt(const std::string& key, int defaultValue);
  static int64_t GetLong(const std::string& key, int64_t defaultValue);
  static float GetFloat(const std::string& key, float defaultValue);
  static bool GetBool(const std::string& key, bool defaultValue);
};
