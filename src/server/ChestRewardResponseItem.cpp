#include "server/ChestRewardResponseItem.h"

#include "engine/text/Text.h"

std::string ChestRewardResponseItem::ToString() const {
  return Format("[ChestRewardResponseItem: resId={0}, amount={1}, extra={2}, extraMsg={3}]", resId, amount, extra,
                extraMsg);
}
