#pragma once
#include <string>
#include <vector>

namespace GameFramework {

/// Puts new files into the place of the installed ones: all of them or none, whatever ends the client meanwhile.
/// `Begin` and `Finish` may run on any thread.
///
/// A file's key is its path below the writable folder with "_" for each "/": servers and flat folders know files by it.
class Installation {
 public:
  /// Takes all files of a folder, which are named by their keys. When this returns they will be installed, if need be
  /// by the next start. Throws when it can't, and then nothing has changed.
  static void Begin(const std::string& staged);
  /// Installs what was taken, if there is anything. Throws FileError when it can't; it may be called again.
  static void Finish();
  /// Drops what was taken, for callers that replace all content.
  static void Forget();
  /// Replaces installed files that the disk has damaged by the shipped ones. False when the shipped content has another
  /// version of one.
  static bool Mend();

  /// The digest of a file, which is read again only when it has been written since: each start asks for all of them
  /// twice. Runs on any thread; throws FileError.
  static std::string DigestOf(const std::string& path);

  /// The files and folders of all content that came with the game or an update: nobody else changes them.
  static std::vector<std::string> Places();
  /// The file that lists the installed bundles.
  static std::string Manifest();
  /// Archives of files that are no bundles, by their keys.
  static constexpr const char* Packs[] = {"CompressedAssets", "CompressedTextures"};
  /// The folder that the second one is unpacked to.
  static constexpr const char* Textures = "Textures";
  static std::string KeyOf(const std::string& path);
  static std::string PathOf(const std::string& key);
  /// Whether the key is that of a file of content: a bundle, the manifest or a pack.
  static bool IsKey(const std::string& key);
};

}  // namespace GameFramework
