#include "ui/social/ranks/RankingPage.h"

#include "server/calls/Client.h"

namespace TarnGUI {

void RankingPage::Load(const char* method) {
  IsLoading = true;
  Client::RequestWithoutMask(method).Then([self = Ref(this)](const JsonRPCResult& result) {
    self->IsLoading = false;
    result.Success() ? self->Read(result) : Client::TellRefusal(result);
  });
}

}  // namespace TarnGUI
