#include "core/content/About.h"

#include "engine/text/Text.h"

std::string GameFramework::About::ToString() const {
  return Format("Builder:{0}\nTime:{1}\nEngineVersion:{2}\nVersionCode:{3}\nCommitId:{4}", Builder, BuildTime,
                EngineVersion, VersionCode, CommitId);
}
