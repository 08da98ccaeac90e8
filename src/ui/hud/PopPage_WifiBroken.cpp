#include "ui/hud/PopPage_WifiBroken.h"

#include "engine/object/Clock.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static constexpr const char* kPage = "PopPage_WifiBroken";

Ref<PopPage_WifiBroken> PopPage_WifiBroken::Open() { return PageMgr::ShowPopPage(kPage).As<PopPage_WifiBroken>(); }
/// Also closes a page that is still opening, since it has no button for that.
void PopPage_WifiBroken::HideReconnect() {
  if (const auto page = PageMgr::GetPage(kPage, nullptr, false)) page->HideOnceOpen();
}

void PopPage_WifiBroken::Show(const std::string& msg, const std::string& button, Action<> action) {
  const auto page = Open();
  if (!page) return;
  page->_maxReconnectCount = 0;
  page->BtnVisible = true;
  page->Tip = LanguageManager::GetValue(msg);
  page->ButtonText = LanguageManager::GetValue(button);
  page->_action = std::move(action);
}

void PopPage_WifiBroken::ShowReconnect(int reconnectCount, int maxReconnectCount) {
  const auto page = Open();
  if (!page) return;
  page->_reconnectCount = reconnectCount;
  page->_maxReconnectCount = maxReconnectCount;
  page->BtnVisible = false;
}

void PopPage_WifiBroken::ShowReconnectFailed() {
  const auto page = Open();
  if (!page) return;
  page->_maxReconnectCount = 0;
  page->BtnVisible = false;
  page->Tip = LanguageManager::GetValue("ReturnToHangar");
}

/// The dots show that something goes on.
void PopPage_WifiBroken::Update() {
  static constexpr const char* kDots[] = {"   ", ".  ", ".. ", "..."};
  if (_maxReconnectCount <= 0) return;
  _ellipsisValue += Clock::UnscaledFrame();
  const char* dots = kDots[static_cast<int>(_ellipsisValue) % 4];
  const int attempt = glm::clamp(_reconnectCount, 1, _maxReconnectCount);
  Tip = LanguageManager::GetValue("Reconnecting", attempt, _maxReconnectCount, dots);
}

void PopPage_WifiBroken::Click() {
  Hide();
  if (const auto action = std::exchange(_action, {})) action();
}

}  // namespace TarnGUI
