#pragma once
#include <map>
#include <string>

#include "engine/object/SceneObject.h"

class WebRequest;

/// Asks web servers, one question at a time, and hands the answers to a callback.
class WebRequestWrapper : public Component {
 public:
  /// Whether the server answered with status 200, what went wrong otherwise, and the content of the answer.
  using Callback = Action<bool, std::string, std::string>;

  bool DestroyAfterDone = false;
  int Timeout = 60;  // seconds

  /// Posts the fields of a form, or asks without a body when there are none. False while it is busy.
  bool Communicate(const std::string& url, const std::map<std::string, std::string>& form, Callback callback = {});
  /// The same with a JSON text.
  bool Communicate(const std::string& url, const std::string& json, Callback callback = {});
  /// Posts bytes as they are, also none. Every status below 400 counts as success.
  bool Post(const std::string& url, std::string bytes, Callback callback = {});

  bool IsDown() const { return !_busy; }
  /// Idle, and going to stay.
  bool Available() const { return !_busy && !_leaving; }

 private:
  bool Send(Ref<WebRequest> request, bool needsContent, Callback callback);
  Routine Exchange(Ref<WebRequest> request, bool needsContent, Callback callback);

  bool _busy = false;
  bool _leaving = false;
};
