#include "ui/pages/WebPage.h"

#include "engine/net/Network.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"

void ShowWebPage(const std::string& url) {
  if (OpenInBrowser(url)) return;
  TarnGUI::ConfirmPage::Show("Info", LanguageManager::GetValue("NoBrowser", url), "Ok", nullptr);
}
