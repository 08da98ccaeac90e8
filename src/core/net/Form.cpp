/*
 * Escapes text through libcurl, so that & and = inside a value do not split the form.
 */
#include "core/net/Form.h"

#include <curl/curl.h>

std::string EscapeForm(const std::string& text) {
  // The text is allocated by curl and must go back through curl_free.
  const std::unique_ptr<char, decltype(&curl_free)> escaped(
      curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), &curl_free);
  return escaped.get();
}
