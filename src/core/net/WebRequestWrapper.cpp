/*
 * Builds web requests and runs them one at a time for each component. Every Communicate ends in
 * Send, which refuses while a request is running and otherwise starts Exchange as a routine. That
 * waits for the answer, passes it to the callback through Answer, and then frees or destroys the
 * component.
 */
#include "core/net/WebRequestWrapper.h"

#include "core/net/Form.h"
#include "engine/net/WebRequest.h"
#include "engine/type/Log.h"

bool WebRequestWrapper::Communicate(const std::string& url, const std::map<std::string, std::string>& form,
                                    Callback callback) {
  return Ask(url, WriteForm(form), "application/x-www-form-urlencoded", std::move(callback));
}
bool WebRequestWrapper::Communicate(const std::string& url, const std::string& json, Callback callback) {
  return Ask(url, json, "application/json", std::move(callback));
}
bool WebRequestWrapper::Ask(const std::string& url, std::string body, const char* contentType, Callback callback) {
  const auto request = New<WebRequest>(url);
  // An empty JSON text leads to a GET too, whereas an empty post of DownloadWrapper stays a POST.
  request->Method = body.empty() ? "GET" : "POST";
  request->Body = std::move(body);
  request->ContentType = contentType;
  request->Timeout = static_cast<float>(Timeout);
  return Send(request, true, std::move(callback));
}

bool DownloadWrapper::Communicate(const std::string& url, const std::optional<std::string>& post, Callback callback) {
  const auto request = New<WebRequest>(url);
  request->Method = post ? "POST" : "GET";
  request->Body = post.value_or("");
  request->Timeout = 0;  // as long as the file comes
  return Send(request, false, std::move(callback));
}

bool WebExchange::Send(Ref<WebRequest> request, bool needsContent, Callback callback) {
  if (!Available()) {
    Log::Error(std::string(TypeOf(*this).Name) + (_leaving ? " has destroyed" : " is in working"));
    return false;
  }
  // Set before the routine starts, because the routine clears it at its end.
  _busy = true;
  Run(Exchange(request, needsContent, std::move(callback)));
  return true;
}

// A transport or status error in ErrorText comes first. After that a 204 fails with "204", a line
// break and the body if content is needed, and succeeds otherwise.
static void Answer(const WebRequest& request, bool needsContent, const WebExchange::Callback& callback) {
  if (!request.ErrorText.empty()) {
    callback(false, request.ErrorText, "");
  } else if (needsContent && request.Status != 200) {
    callback(false, std::to_string(request.Status) + "\n" + request.Bytes, "");
  } else {
    callback(true, "", request.Bytes);
  }
}

// The parameters are taken by value, so that they live on in the routine while it waits.
Routine WebExchange::Exchange(Ref<WebRequest> request, bool needsContent, Callback callback) {
  co_await request->Send();
  try {
    if (callback) Answer(*request, needsContent, callback);
  } catch (...) {
    // An exception from the callback ends here, so that the component still becomes idle below.
    Log::CurrentException("The callback of " + request->Url);
  }
  // Cleared only after the callback, which therefore can't start the next request on this same
  // component.
  _busy = false;
  if (!DestroyAfterDone) co_return;
  // Keeps Available false although _busy is cleared, so that no pool hands out a component that is
  // about to go.
  _leaving = true;
  Destroy(this);
}
