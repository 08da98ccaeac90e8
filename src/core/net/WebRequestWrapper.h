#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/object/SceneObject.h"

class WebRequest;

/// Asks web servers, one question at a time, and hands the answers to a callback.
class WebExchange : public Component {
 public:
  /// Whether it went well, what went wrong otherwise, and the content of the answer.
  using Callback = Action<bool, std::string, std::string>;

  bool DestroyAfterDone = false;

  bool IsDown() const { return !_busy; }
  /// Idle, and not about to be destroyed.
  bool Available() const { return !_busy && !_leaving; }

 protected:
  /// False while it is busy. Without `needsContent` every status below 400 counts as success, and not only 200.
  bool Send(Ref<WebRequest> request, bool needsContent, Callback callback);

 private:
  Routine Exchange(Ref<WebRequest> request, bool needsContent, Callback callback);

  bool _busy = false;
  bool _leaving = false;
};

/// For questions to services.
class WebRequestWrapper : public WebExchange {
 public:
  int Timeout = 60;  // seconds

  /// Posts the fields of a form, or asks without a body when there are none. False while it is busy.
  bool Communicate(const std::string& url, const std::map<std::string, std::string>& form, Callback callback = {});
  /// The same with a JSON text.
  bool Communicate(const std::string& url, const std::string& json, Callback callback = {});

 private:
  bool Ask(const std::string& url, std::string body, const char* contentType, Callback callback);
};

/// Downloads files, and waits as long as they take.
class DownloadWrapper : public WebExchange {
 public:
  /// Posts the bytes as they are, even if there are none; without `post` it just fetches. False while it is busy.
  bool Communicate(const std::string& url, const std::optional<std::string>& post = {}, Callback callback = {});
};
