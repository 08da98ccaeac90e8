#pragma once
#include <string>

#include "engine/object/SceneObject.h"

namespace TarnGUI {
class InGameLabelItem;
}

/// A short list of news, the newest at its end. Its children are the lines.
class FlowInfoManager : public Component {
 public:
  /// The template of a line.
  std::string prefabName = "KillInfoItem";
  /// At most so many lines.
  int maxCnt = 3;
  // ---- of each line, in seconds
  float fadeInTime = 0;
  float fadeOutTime = 0.25f;
  float showTime = 3;

  /// The line with this index, made when it is not there yet. None beyond the last one.
  Ref<TarnGUI::InGameLabelItem> GetItem(int index);
  /// A full list gives up its oldest line.
  void ShowInfo(const std::string& val);

 private:
  int FindFree() const;
};
