#include "core/net/WebRequestWrapper.h"

#include "core/net/Form.h"
#include "engine/net/WebRequest.h"
#include "engine/type/Log.h"

bool WebRequestWrapper::Communicate(const std::string& url, const std::map<std::string, std::string>& form,
                                    Callback callback) {
  return Send(url, WriteForm(form), "application/x-www-form-urlencoded", std::move(callback));
}
bool WebRequestWrapper::Communicate(const std::string& url, const std::string& json, Callback callback) {
  return Send(url, json, "application/json", std::move(callback));
}

bool WebRequestWrapper::Send(const std::string& url, std::string body, std::string contentType, Callback callback) {
  if (!Available()) {
    Log::Error(_leaving ? "WebRequestWrapper has destroyed" : "WebRequestWrapper is in working");
    return false;
  }
  const auto request = New<WebRequest>(url);
  request->Method = body.empty() ? "GET" : "POST";
  request->Body = std::move(body);
  request->ContentType = std::move(contentType);
  request->Timeout = static_cast<float>(Timeout);
  _busy = true;
  Run(Exchange(request, std::move(callback)));
  return true;
}

static void Answer(const WebRequest& request, const WebRequestWrapper::Callback& callback) {
  if (!request.ErrorText.empty()) {
    callback(false, request.ErrorText, "");
  } else if (request.Status != 200) {
    callback(false, std::to_string(request.Status) + "\n" + request.Bytes, "");
  } else {
    callback(true, "", request.Bytes);
  }
}

Routine WebRequestWrapper::Exchange(Ref<WebRequest> request, Callback callback) {
  co_await request->Send();
  try {
    if (callback) Answer(*request, callback);
  } catch (...) {
    Log::CurrentException("The callback of " + request->Url);
  }
  _busy = false;
  if (!DestroyAfterDone) co_return;
  _leaving = true;
  Destroy(this);
}
