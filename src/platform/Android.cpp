/*
 * Passes questions about the phone, its dialogs and its stored preferences on to Device. Plain
 * queries return at once, whereas a dialog's answer comes later: its callback is kept under a
 * number until the answer has been posted to the main thread. Preferences share one template that
 * falls back to the caller's default.
 */
#include "platform/Android.h"

#include "engine/net/Threads.h"
#include "platform/sdk/Device.h"

std::string Android::GetLanguage() { return Device::Inst()->Language(); }
std::string Android::GetCountry() { return Device::Inst()->Country(); }
std::string Android::GetWifiSSID() { return Device::Inst()->WifiName(); }
std::string Android::GetMetaData(const std::string& key) { return Device::Inst()->MetaData(key).Text(); }
bool Android::AdbEnable() { return Device::Inst()->IsDebugged(); }
void Android::ShowToast(const std::string& text) { Device::Inst()->ShowToast(text); }

/// The system answers on a thread of its own, where nothing of the game may run: callbacks wait here for their answer.
static std::map<int, Action<int>>& Dialogs() {
  // Allocated once and never freed, so that no destructor takes the map away at exit.
  static auto& dialogs = *new std::map<int, Action<int>>;
  return dialogs;
}
void Android::ShowDialog(const std::string& title, const std::string& message, const std::string& positive,
                         const std::string& negative, bool cancelable, Action<int> callback) {
  static int last = 0;
  // The map has no lock. Since answers are looked up on the main thread, dialogs have to be opened
  // there too.
  Dialogs()[++last] = std::move(callback);
  // The number is captured by value, as last moves on with the next dialog.
  Device::Inst()->ShowDialog(title, message, positive, negative, cancelable, [dialog = last](int button) {
    PostToMain([=] {
      // The entry leaves the map before its callback runs, so a second answer finds nothing and
      // the callback may open another dialog.
      if (const auto answered = Dialogs().extract(dialog)) answered.mapped()(button);
    });
  });
}

bool AndroidPrefs::HasKey(const std::string& key) { return !Device::Inst()->Preference(key).IsNone(); }
template <class T>
static T Get(const std::string& key, const T& otherwise) {
  // T follows from the default value. It is returned unchanged if nothing is kept under the key.
  const Value kept = Device::Inst()->Preference(key);
  return kept.IsNone() ? otherwise : kept.To(otherwise);
}
std::string AndroidPrefs::GetString(const std::string& key, const std::string& defaultValue) {
  return Get(key, defaultValue);
}
int AndroidPrefs::GetInt(const std::string& key, int defaultValue) { return Get(key, defaultValue); }
int64_t AndroidPrefs::GetLong(const std::string& key, int64_t defaultValue) { return Get(key, defaultValue); }
float AndroidPrefs::GetFloat(const std::string& key, float defaultValue) { return Get(key, defaultValue); }
bool AndroidPrefs::GetBool(const std::string& key, bool defaultValue) { return Get(key, defaultValue); }
