#include "core/net/WebRequestWrapper.h"

#include "core/net/Form.h"
#include "engine/net/WebRequest.h"
#include "engine/type/Log.h"

static Ref<WebRequest> Ask(const std::string& url, std::string body, const char* contentType) {
  auto request = New<WebRequest>(url);
  request->Method = body.empty() ? "GET" : "POST";
  request->Body = std::move(body);
  request->ContentType = contentType;
  return request;
}

bool WebRequestWrapper::Communicate(const std::string& url, const std::map<std::string, std::string>& form,
                                    Callback callback) {
  return Send(Ask(url, WriteForm(form), "application/x-www-form-urlencoded"), true, std::move(callback));
}
bool WebRequestWrapper::Communicate(const std::string& url, const std::string& json, Callback callback) {
  return Send(Ask(url, json, "application/json"), true, std::move(callback));
}
bool WebRequestWrapper::Post(const std::string& url, std::string bytes, Callback callback) {
  auto request = New<WebRequest>(url);
  request->Method = "POST";
  request->Body = std::move(bytes);
  return Send(request, false, std::move(callback));
}

bool WebRequestWrapper::Send(Ref<WebRequest> request, bool needsContent, Callback callback) {
  if (!Available()) {
    Log::Error(_leaving ? "WebRequestWrapper has destroyed" : "WebRequestWrapper is in working");
    return false;
  }
  request->Timeout = static_cast<float>(Timeout);
  _busy = true;
  Run(Exchange(request, needsContent, std::move(callback)));
  return true;
}

static void Answer(const WebRequest& request, bool needsContent, const WebRequestWrapper::Callback& callback) {
  if (!request.ErrorText.empty()) {
    callback(false, request.ErrorText, "");
  } else if (needsContent && request.Status != 200) {
    callback(false, std::to_string(request.Status) + "\n" + request.Bytes, "");
  } else {
    callback(true, "", request.Bytes);
  }
}

Routine WebRequestWrapper::Exchange(Ref<WebRequest> request, bool needsContent, Callback callback) {
  co_await request->Send();
  try {
    if (callback) Answer(*request, needsContent, callback);
  } catch (...) {
    Log::CurrentException("The callback of " + request->Url);
  }
  _busy = false;
  if (!DestroyAfterDone) co_return;
  _leaving = true;
  Destroy(this);
}
