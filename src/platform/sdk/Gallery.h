#pragma once
#include <string>

#include "engine/type/Func.h"
#include "engine/type/Object.h"

/// Where the device keeps its owner's pictures and videos.
class Gallery : public Object {
 public:
  /// The one in use: a desktop's, unless another system or a test has put its own here.
  static Ref<Gallery>& Inst();

  enum class Permission { Denied = 0, Granted = 1, ShouldAsk = 2 };
  /// Copies a video into an album, under a name like "Video{0}.mp4" that is still free. The callback gets what went
  /// wrong, or an empty text.
  virtual Permission SaveVideo(const std::string& file, const std::string& album, const std::string& name,
                               Action<std::string> callback) = 0;
};

/// Keeps albums as folders in the writable folder's "gallery".
class DesktopGallery : public Gallery {
 public:
  Permission SaveVideo(const std::string& file, const std::string& album, const std::string& name,
                       Action<std::string> callback) override;
};
