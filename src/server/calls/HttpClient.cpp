#include "server/calls/HttpClient.h"

#include "engine/type/Type.h"

namespace AsyncHttp {

static Ref<WebRequest> Send(const HttpRequest& from) {
  const auto request = New<WebRequest>(from.Uri);
  request->Method = from.Method;
  for (const auto& [name, value] : from.Headers) request->Headers.push_back(name + ": " + value);
  request->Body = from.Data;
  request->ContentType = from.ContentType;
  request->Timeout = static_cast<float>(from.Timeout);
  return request->Send();
}

static Routine Exchange(HttpRequest from, Promise<HttpResponse> response) {
  HttpResponse result;
  Ref<WebRequest> request;
  try {
    request = Send(from);
  } catch (const std::exception& error) {
    Log::Exception(error, "A request that could not be sent");
    result.Text = error.what();
  }
  if (request) {
    co_await request;
    const bool failed = !request->ErrorText.empty();
    result = {HttpClient::GetResponseStatusCode(*request), failed ? request->ErrorText : request->Bytes};
  } else {
    co_await NextFrame;
  }
  response.Set(result);
}

Future<HttpResponse> HttpClient::ExecuteAsync(HttpRequest httpRequest) {
  const Promise<HttpResponse> response;
  Task::Run(Exchange(std::move(httpRequest), response));
  return response;
}

HttpStatusCode HttpClient::GetResponseStatusCode(const WebRequest& request) {
  const bool known = EnumOf<HttpStatusCode>().Find(request.Status);
  return known ? static_cast<HttpStatusCode>(request.Status) : HttpStatusCode::BadRequest;
}

}  // namespace AsyncHttp
