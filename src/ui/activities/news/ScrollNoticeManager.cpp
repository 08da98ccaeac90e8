#include "ui/activities/news/ScrollNoticeManager.h"

#include "core/events/Messenger.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"
#include "messaging/MessageHandler.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void ScrollNoticeManager::Construct() {
  Messenger::AddListener("ScrollNotice", this, &ScrollNoticeManager::OnBroadcast);
  OnBroadcast();  // some news may already wait
}

static Ref<LuckyChestMessageHandler> News() {
  return MessageHandler::Exist() ? MessageHandler::Inst()->LuckyChestMessageHandler : nullptr;
}
static bool HasPlace() { return PageMgr::IsPageActice("MainPage") || PageMgr::IsPageActice("LuckyChestPage"); }

void ScrollNoticeManager::OnBroadcast() {
  const bool isRunning = _task && !_task->Done;
  if (!isRunning && News() && scrollTxtRect) _task = Run(ShowNews());
}

Routine ScrollNoticeManager::ShowNews() {
  const auto bar = Get<Image>();
  const auto text = scrollTxtRect->Get<Text>();
  while (News() && News()->MsgCnt() > 0) {
    co_await Until(HasPlace);
    const auto message = News()->DequeueMsg();
    text->Content =
        LocalizeUtils::GetLuckyCongratulateText(message->SenderAlias, message->LuckyPlane, message->FromExchange);
    scrollTxtRect->AnchoredPosition = glm::vec2(0, scrollTxtRect->AnchoredPosition->y);
    bar->SetEnabled(true);
    text->SetEnabled(true);
    co_await RealSeconds(0.2f);  // until the text has its width
    const float way = Get<Box>()->Size().x + scrollTxtRect->Size().x;
    co_await AnchorTo(scrollTxtRect, 0, -way, way / scrollSpeed).Ease(Ease::Linear).Ended();
    text->SetEnabled(false);
    bar->SetEnabled(false);
  }
}

}  // namespace TarnGUI
