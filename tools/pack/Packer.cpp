/*
 * Compares the sources in a content folder with the record of earlier runs and packs again what
 * differs. ReadList first describes the sources, checks names and references and gives each source
 * a stamp; a problem there ends the run before any shipped file is written. Run then passes each
 * shipped file through Update, which keeps it, or makes and writes it, and notes its digests in
 * `_made`. The order counts: the manifest takes digests from `_made`, and the resources contain
 * the list of paths made before them. Problems gather in `_problems`, and a file that causes one
 * is not written.
 */
#include "tools/pack/Packer.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <sys/file.h>
#include <unistd.h>

#include <ctime>
#include <fstream>

#include "core/content/AssetBundleManifest.h"
#include "core/crypto/DESEncryption.h"
#include "core/data/Extensions.h"
#include "engine/asset/Archive.h"
#include "engine/asset/Asset.h"
#include "engine/asset/Des.h"
#include "engine/asset/Json.h"
#include "engine/asset/ObjectReader.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/Xml.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "server/calls/KeyConstants.h"
#include "tools/pack/Bindings.h"
#include "tools/pack/Pieces.h"
#include "tools/pack/Rota.h"
#include "tools/pack/Texts.h"

namespace fs = std::filesystem;

namespace {

/// Clients that start together pack one after the other: the first does the work, and the others find it done.
class Turn {
 public:
  explicit Turn(const fs::path& shipped) {
    fs::create_directories(shipped);
    // The folder itself carries the lock, so it has to exist by now. O_CLOEXEC keeps the
    // descriptor, and with it the lock, out of programs started meanwhile.
    _folder = open(shipped.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Without LOCK_NB this waits until the other process is done.
    flock(_folder, LOCK_EX);
  }
  // Closing the descriptor gives up the lock; the kernel does the same when the process dies.
  ~Turn() { close(_folder); }
  // A copy would close the same descriptor a second time.
  Turn(const Turn&) = delete;

 private:
  int _folder;
};

/// A program that reads the file meanwhile finds the old one or the new one, never half of it.
void WriteFile(const fs::path& path, std::string_view bytes) {
  fs::create_directories(path.parent_path());
  // In the same folder, and so on the same file system, where a rename replaces the old file in
  // one step.
  const fs::path beside = path.string() + ".new";
  std::ofstream file(beside, std::ios::binary);
  file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Closed before the test, since bytes still in the buffer may fail only when they are flushed.
  file.close();
  if (!file) {
    // Taken before the removal, which may set errno anew.
    const std::string reason = std::strerror(errno);
    fs::remove(beside);  // the disk may be full
    throw FileError("\"" + path.string() + "\" can't be written: " + reason);
  }
  fs::rename(beside, path);
}

std::string Digest(std::string_view bytes, const EVP_MD* method) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned length = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &length, method, nullptr);
  return ToHexString({reinterpret_cast<const char*>(digest), length});
}

/// Size and time tell whether a file has changed.
std::string StampOf(const fs::path& file) {
  // Reads no contents, so a run in which nothing has changed stays quick.
  return std::to_string(fs::file_size(file)) + " " +
         std::to_string(fs::last_write_time(file).time_since_epoch().count()) + "\n";
}

/// A folder of content that becomes one shipped file.
struct Source {
  struct File {
    std::string Path;  // below the folder, with "/"
    std::string_view Ending;
    std::string Asset;  // the path without its ending
    // Keeps the real name, which still tells a rota from a plain table.
    fs::path Origin;    // below the content
  };

  std::string Name;
  // Names of bundles that stand before this one in the list; CheckObjects looks for assets in
  // them, too.
  std::vector<std::string> Needs;
  std::vector<File> Files;
  // At first a text that grows with each file; for bundles ReadList turns it into a digest at the
  // end.
  std::string Stamp;  // changes with the files, what they need and the client's own classes
};

class Packer {
 public:
  Packer(const fs::path& content, const fs::path& shipped, const std::string& platform)
      : _content(content), _shipped(shipped), _platform(platform) {}

  std::vector<std::string> Run() {
    ReadList();
    // The later steps rely on a list without problems: CheckObjects, for one, follows FindBundle
    // without asking whether it found anything.
    if (!_problems.empty()) return _problems;

    ReadRecord();
    for (const Source& bundle : _bundles) {
      Update(_platform + "/" + bundle.Name, bundle.Stamp, [&] { return PackBundle(bundle); });
    }
    for (const Source& pack : _packs) {
      Update(pack.Name, pack.Stamp, [&] { return PackFolder(pack); });
    }
    // With a bundle refused, `_made` has no entry for it, and Manifest would throw at `_made.at`.
    if (_problems.empty()) {
      std::string digests = _version;
      // `_made` is a sorted map, so the same files give the same text.
      for (const auto& [path, made] : _made) digests += path + made.Sha1;
      Update(_platform + "/" + _platform, digests, [&] { return Manifest(); });
      // Taken now, the list holds bundles, packs and the manifest, but neither the resources,
      // which contain it, nor the fonts.
      const std::string shippedFiles = ShippedFiles();
      Update("resources", _resources.Stamp + shippedFiles, [&] { return PackResources(shippedFiles); });
      for (const auto& [name, file] : _fonts) {
        Update("fonts/" + name, StampOf(file), [&] { return ReadFile(file); });
      }
      RemoveOld();
    }
    // merge moves only the paths that `_made` lacks, so new entries win. An old stamp doesn't fit
    // the changed source, and the next run tries again.
    _made.merge(_before);  // what was refused is still there in its old form
    WriteRecord();
    return _problems;
  }

 private:
  // Collects a problem and lets the work go on, so that one run can show several. `file` is a path
  // below the content.
  void Refuse(const std::string& file, const std::string& cause) {
    _problems.push_back((_content / file).string() + ": " + cause);
  }

  // ---------------------------------------------------------------- what there is to pack

  void ReadList() {
    const fs::path path = _content / "bundles.json";
    const Value list = Json::ParseFile(ReadFile(path), path.string());
    _version = list["version"].Text();
    _versionCode = list["versionCode"].To<int>(0);
    const fs::path keys = _content / "keys.json";
    // keys.json may be absent: the table is empty then, and BundleKey throws if a bundle has to be
    // enciphered.
    _keys = fs::exists(keys) ? Json::ParseFile(ReadFile(keys), keys.string()) : Value(Dictionary());

    // The resources come first, because the stamp of each bundle takes theirs in.
    _resources = FindFiles("resources", {});
    // Files that are needed before any bundle is there, and in bundles, too.
    for (const Value& shared : list["builtIn"].Items()) {
      const fs::path origin = shared.Text();
      if (!fs::is_regular_file(_content / origin)) {
        Refuse("bundles.json", "there is no file \"" + origin.string() + "\"");
        continue;
      }
      // Goes in under its bare file name: "ui/font/a.png" becomes "a.png".
      Add(_resources, origin.filename(), origin);
      // FindFiles knew nothing of these files, so their stamps are added here.
      _resources.Stamp += origin.string() + " " + StampOf(_content / origin);
    }
    // PackResources enciphers keys into the archive, so a new key has to lead to a new archive.
    _resources.Stamp += Json::Write(_keys);
    // After the loop, so that a built-in file with the name of another resource is noticed, too.
    CheckNames(_resources);
    for (const Value& described : list["bundles"].Items()) {
      Source bundle = FindFiles(described["name"].Text(), FromValue<std::vector<std::string>>(described["needs"]),
                                described["flat"].To<bool>(false));
      CheckNames(bundle);
      // A bundle needs only what stands before it, so there are no circles.
      for (const std::string& needed : bundle.Needs) {
        if (const Source* before = FindBundle(needed)) {
          // That stamp already covers what the other bundle needs, so a change reaches all that
          // build on it, however far down the list.
          bundle.Stamp += before->Stamp;
        } else {
          Refuse("bundles.json", "\"" + bundle.Name + "\" needs \"" + needed + "\", which does not stand before it");
        }
      }
      // The resources count as well, since CheckObjects finds assets there, and their stamp covers
      // the key for enciphered bundles.
      bundle.Stamp = Digest(bundle.Stamp + _resources.Stamp, EVP_md5());
      _bundles.push_back(std::move(bundle));
    }
    // Only now are all bundles known, which IsPacked and TextKeys search.
    for (const auto& [table, rows] : list["named"].Entries()) CheckTable(table.Text, rows);
    // Packs skip CheckNames, so their files may have any ending.
    for (const Value& pack : list["packs"].Items()) _packs.push_back(FindFiles(pack.Text(), {}));
    for (const auto& [name, file] : list["fonts"].Entries()) {
      // The path is taken as it stands, not below the content.
      if (fs::exists(file.Text())) {
        _fonts[name.Text] = file.Text();
      } else {
        Refuse("bundles.json", "there is no font \"" + file.Text() + "\"; a package of tools/packages has it");
      }
    }
  }

  /// In a flat bundle folders only keep order: assets are named without them.
  Source FindFiles(const std::string& name, const std::vector<std::string>& needs, bool flat = false) {
    // The stamp begins with that of this program, so that a newly built packer packs all folders
    // again.
    Source source{name, needs, {}, StampOf("/proc/self/exe")};
    // Servers name files by keys in which "_" stands for "/".
    if (name.find('_') != name.npos) Refuse("bundles.json", "the name \"" + name + "\" contains \"_\"");
    const fs::path folder = _content / name;
    if (name.empty() || !fs::is_directory(folder)) {
      Refuse("bundles.json", "there is no folder \"" + name + "\"");
      return source;
    }
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
      if (!entry.is_regular_file() || entry.path().filename() == "README.md") continue;
      // The file "icons/a.png" of a bundle is named "a.png" when the bundle is flat, and
      // "icons/a.png" otherwise.
      Add(source, flat ? entry.path().filename().string() : entry.path().lexically_relative(folder).generic_string(),
          entry.path().lexically_relative(_content));
    }
    if (source.Files.empty()) Refuse(name, "the folder has no files");
    // Directories are read in no fixed order; sorted, the same files give the same stamp and the
    // same order in the archive.
    std::ranges::sort(source.Files, {}, &Source::File::Path);
    for (const auto& file : source.Files) source.Stamp += file.Path + " " + StampOf(_content / file.Origin);
    // Theme and pieces are put into templates and scenes, so only sources with such files depend
    // on them.
    if (std::ranges::any_of(source.Files, HasObjects)) source.Stamp += PiecesStamp();
    return source;
  }

  static constexpr std::string_view kRota = ".rota.json";

  static void Add(Source& source, std::string path, const fs::path& origin) {
    // "week.rota.json" is listed as "week.json", the plain table that ReadAssets makes of it.
    if (path.ends_with(kRota)) path.replace(path.size() - kRota.size(), kRota.size(), ".json");
    const std::string_view ending = AssetKind::EndingOf(path);
    // With the ending ".template.json", "shop/Page.template.json" is the asset "shop/Page".
    source.Files.push_back({path, ending, path.substr(0, path.size() - ending.size()), origin});
  }

  static bool HasObjects(const Source::File& file) {
    return file.Ending == ".template.json" || file.Ending == ".scene.json";
  }

  /// A stamp that changes with the theme and the pieces, which stand in the objects of all bundles.
  const std::string& PiecesStamp() {
    if (!_piecesStamp.empty()) return _piecesStamp;
    // A set, since the stamp must not depend on the order in which directories are read.
    std::set<fs::path> files;
    if (const fs::path theme = _content / "ui/theme.json"; fs::exists(theme)) files.insert(theme);
    if (const fs::path pieces = _content / "ui/pieces"; fs::exists(pieces)) {
      for (const auto& entry : fs::recursive_directory_iterator(pieces)) files.insert(entry.path());
    }
    for (const fs::path& file : files) {
      if (fs::is_regular_file(file)) _piecesStamp += file.string() + " " + StampOf(file);
    }
    return _piecesStamp;
  }

  // Two files clash when they differ only in their endings, as "a.template.json" and
  // "a.scene.json" do, or when a flat bundle drops the folders that kept them apart.
  void CheckNames(const Source& source) {
    std::unordered_map<std::string_view, const Source::File*> known;
    for (const Source::File& file : source.Files) {
      if (file.Ending.empty()) Refuse(source.Name + "/" + file.Path, "nothing reads files with this ending");
      const auto [other, isNew] = known.try_emplace(file.Asset, &file);
      if (!isNew) {
        Refuse(source.Name + "/" + file.Path, "\"" + other->second->Path + "\" has the same name as an asset");
      }
    }
  }

  /// Tables name assets and texts that no object refers to. `rows` tells which: {"planePrefab":
  /// ["plane/playerprefab/{0}", "languages/planeName_{0}"]}. {1} is the row's id, and "" the table itself.
  void CheckTable(const std::string& table, const Value& rows) {
    const Value content = Json::ParseFile(ReadFile(_content / table), (_content / table).string());
    for (const auto& [row, places] : rows.Entries()) {
      const Value& named = row.Text.empty() ? content : content[row.Text];
      for (const auto& [id, value] : named.Entries()) {
        // From "click,0.5" only "click" is looked up.
        const std::string text = value.Text(), name = text.substr(0, text.find(','));  // a sound's volume follows
        if (name.empty()) continue;                                                    // a comment
        for (const Value& place : places.Items()) {
          // With the place "plane/playerprefab/{0}" and the name "p7" this asks for
          // "plane/playerprefab/p7".
          const std::string asset = Format(place.Text(), name, id.Text);
          if (!IsPacked(asset))
            Refuse(table, Format("{0} of \"{1}\" needs \"{2}\", which is missing", id.Text, row.Text, asset));
        }
      }
    }
  }
  bool IsPacked(const std::string& asset) {
    // 10 is the length of "languages/"; the rest is the key of a text.
    if (asset.starts_with("languages/")) return TextKeys().contains(asset.substr(10));
    return std::ranges::any_of(_bundles, [&](const Source& bundle) {
      // Bundle name and slash are cut off: "plane/a/b" is the asset "a/b" of the bundle "plane".
      return asset.starts_with(bundle.Name + "/") &&
             std::ranges::count(bundle.Files, asset.substr(bundle.Name.size() + 1), &Source::File::Asset);
    });
  }

  // The pointer goes into `_bundles` and holds only until ReadList adds the next bundle.
  const Source* FindBundle(const std::string& name) const {
    const auto found = std::ranges::find(_bundles, name, &Source::Name);
    return found == _bundles.end() ? nullptr : &*found;
  }

  // ---------------------------------------------------------------- shipped files

  std::string PackBundle(const Source& bundle) {
    std::string comment = bundle.Name;
    for (const std::string& needed : bundle.Needs) comment += "\n" + needed;
    const std::string archive = Archive::Make(ReadAssets(bundle), comment);
    // The name alone decides: with "encrypted" anywhere in it, the whole archive is enciphered.
    return bundle.Name.find("encrypted") != bundle.Name.npos ? Des::Encipher(archive, BundleKey()) : archive;
  }

  // Turns the files of a source into archive entries. Problems are only collected here; Update
  // sees their number grow and drops the result.
  std::vector<Archive::Content> ReadAssets(const Source& source) {
    std::vector<Archive::Content> files;
    Bindings bindings(TextKeys(), [this](const std::string& problem) { _problems.push_back(problem); });
    ::Texts texts([this](const std::string& problem) { _problems.push_back(problem); });
    for (const Source::File& file : source.Files) {
      const fs::path path = _content / file.Origin;
      // Texts go into the archive by language, not by file, so this file gets no entry of its own.
      if (file.Path.ends_with(".texts.json")) {
        texts.Add(ReadFile(path), path.string());
        continue;
      }
      files.push_back({file.Path, ReadFile(path)});
      // The reference holds only until the next push_back, so it must not be used beyond this
      // round.
      std::string& bytes = files.back().Bytes;
      // What can't be parsed is already reported; the steps below would stumble over it again.
      if (!IsReadable(path, bytes)) continue;
      // The test is on the real path, as `file.Path` no longer has this ending.
      if (path.string().ends_with(kRota)) bytes = WriteOutRota(bytes, path.string());
      // Before the check, so that CheckObjects sees the plain objects that the client will read.
      if (HasObjects(file)) bytes = AllPieces().PutInto(bytes, path.string());
      CheckObjects(source, file, bytes);
      if (file.Ending == ".template.json") bindings.Add(file.Asset, bytes, path.string());
    }
    bindings.Check();
    for (const auto& [language, dictionary] : texts.ByLanguage()) {
      // Compares addresses, which works because PackResources passes the member itself by
      // reference.
      if (&source == &_resources) {  // the few that are shown before the bundles are loaded
        files.push_back({language + ".json", Json::Write(dictionary)});
      } else {
        files.push_back(
            {language + ".settings.json", Json::Write(Dictionary{{"is", "Language"}, {"Dict", dictionary}})});
      }
    }
    return files;
  }

  /// The pieces, which are read only when something is packed.
  Pieces& AllPieces() {
    if (!_pieces) {
      _pieces.emplace(_content / "ui", [this](const std::string& problem) { _problems.push_back(problem); });
    }
    return *_pieces;
  }

  /// The client would take a damaged table for an empty one.
  bool IsReadable(const fs::path& path, const std::string& text) {
    try {
      // The parsed value is dropped; only whether parsing throws matters. The extension is what
      // follows the last dot, so templates, scenes and rotas are covered, too.
      if (path.extension() == ".json") Json::ParseFile(text, path.string());
      if (path.extension() == ".xml") Xml::Parse(text, path.string());
      return true;
    } catch (const FormatError& error) {
      _problems.emplace_back(error.what());
      return false;
    }
  }

  /// The keys of all texts, whatever bundle they are in.
  const std::set<std::string>& TextKeys() {
    const auto read = [&](const Source& source) {
      for (const Source::File& file : source.Files) {
        if (!file.Path.ends_with(".texts.json")) continue;
        const Value texts = Json::Parse(ReadFile(_content / file.Origin));
        for (const auto& [key, text] : texts.Entries()) _textKeys.insert(key.Text);
      }
    };
    // Read once and kept. The first call has to come after all bundles are listed, or the texts of
    // later ones would be missing for good.
    if (_textKeys.empty()) {
      read(_resources);
      std::ranges::for_each(_bundles, read);
    }
    return _textKeys;
  }

  /// Reads the objects as the client will, but only asks whether the assets that they name are there.
  void CheckObjects(const Source& source, const Source::File& file, std::string_view text) {
    // The name alone isn't enough: the file's ending has to stand for a kind that can give the
    // wanted type.
    const auto has = [](const Source& in, const std::string& name, const Type& type) {
      return std::ranges::any_of(in.Files, [&](const Source::File& other) {
        return other.Asset == name && std::ranges::any_of(AssetKind::All(other.Ending),
                                                          [&](const AssetKind* kind) { return kind->MayGive(type); });
      });
    };
    const auto findAsset = [&](const std::string& name, const Type& type) -> std::optional<Ref<Object>> {
      // Looks in the source itself, the resources and the bundles that it names directly; a need
      // of a need has to be listed, too.
      const bool isThere =
          has(source, name, type) || has(_resources, name, type) ||
          std::ranges::any_of(source.Needs, [&](const auto& needed) { return has(*FindBundle(needed), name, type); });
      // An empty reference means "it is there" and nullopt "it is missing", so no asset is loaded
      // for the check.
      return isThere ? std::optional(Ref<Object>()) : std::nullopt;
    };
    ObjectReader reader((_content / file.Origin).string(), findAsset,
                        [&](const std::string& problem) { _problems.push_back(problem); });
    Ref<Object> known;
    // The reader gives real objects, which serve only the check and are destroyed at once.
    if (file.Ending == ".template.json") DestroyNow(reader.ReadTemplate(text, known));
    if (file.Ending == ".scene.json") {
      for (const auto& root : reader.ReadScene(text)) DestroyNow(root);
    }
    if (file.Ending == ".settings.json") reader.ReadSettings(text, fs::path(file.Asset).filename().string());
  }

  std::string BundleKey() const {
    const std::string key = _keys["AssetBundle"].Text();
    if (key.empty()) {
      throw FormatError("\"" + (_content / "keys.json").string() +
                        "\" has no key \"AssetBundle\" for enciphered bundles.");
    }
    return key;
  }

  /// Packs a zip file. Each folder comes before the files in it, since programs that unpack the archive need this
  /// order.
  std::string PackFolder(const Source& pack) {
    std::vector<Archive::Content> files;
    std::unordered_set<std::string> folders;
    for (const Source::File& file : pack.Files) {
      for (size_t slash = 0; (slash = file.Path.find('/', slash)) != file.Path.npos;) {
        // The slash is kept and the search goes on behind it: "a/b/c.txt" gives "a/", then "a/b/",
        // then the file.
        const std::string folder = file.Path.substr(0, ++slash);
        if (folders.insert(folder).second) files.push_back({folder, ""});
      }
      files.push_back({file.Path, ReadFile(_content / pack.Name / file.Path)});
    }
    return Archive::Make(files);
  }

  std::string Manifest() const {
    AssetBundleManifest manifest;
    manifest.Builder = "tools/pack";
    manifest.Platform = _platform;
    manifest.EngineVersion = "1";
    manifest.Version = _version;
    manifest.VersionCode = _versionCode;
    for (const Source& bundle : _bundles) {
      // Update notes kept bundles as well as new ones, so both have their digests here.
      const Made& made = _made.at(_platform + "/" + bundle.Name);
      manifest.Builds.push_back({bundle.Name, bundle.Needs, made.Hash, made.Sha1});
    }
    char time[32];
    const std::time_t now = std::time(nullptr);
    // UTC. While the manifest's stamp stays the same, the file is kept and so is its old time.
    std::strftime(time, sizeof time, "%Y-%m-%d %H:%M:%S", std::gmtime(&now));
    manifest.BuildTime = time;
    return manifest.ToJson();
  }

  /// The shipped files, as a list that the client reads.
  std::string ShippedFiles() const {
    List paths;
    for (const auto& [path, made] : _made) paths.push_back(path);
    return Json::Write(Dictionary{{"Paths", paths}});
  }

  std::string PackResources(const std::string& shippedFiles) {
    // Each key goes in enciphered with the key from KeyConstants, not as it stands in keys.json.
    const auto encipher = [&](const char* key) {
      return DESEncryption::Encrypt(_keys[key].Text(), KeyConstants().Key);
    };
    const Dictionary keys{{"AssetBundleKey", encipher("AssetBundle")}, {"HttpKey", encipher("Http")}};
    auto files = ReadAssets(_resources);
    files.push_back({"KeyConstants.settings.json", Json::Write(keys)});
    files.push_back({"StreamingAssetsManifest.settings.json", shippedFiles});
    return Archive::Make(files, "resources");
  }

  // ---------------------------------------------------------------- what was made before

  struct Made {
    // The digest of what it was made from, then MD5 and SHA-1 of the shipped bytes. ReadRecord
    // splits them at blanks, so none may be empty.
    std::string Stamp, Hash, Sha1;
  };

  /// Makes a shipped file, unless it was made from the same sources before.
  void Update(const std::string& path, const std::string& stamp, const std::function<std::string()>& make) {
    const std::string digest = Digest(stamp, EVP_md5());
    const auto before = _before.find(path);
    // All three have to hold: a shipped file that has been deleted is made again although its
    // stamp fits.
    if (before != _before.end() && before->second.Stamp == digest && fs::exists(_shipped / path)) {
      _made.insert(*before);
      return;
    }
    // `make` may report problems and still return, so a longer list means refusal: nothing is
    // written, and `_made` gets no entry.
    const size_t problems = _problems.size();
    const std::string bytes = make();
    if (_problems.size() > problems) return;
    WriteFile(_shipped / path, bytes);
    // Noted after the write, which throws when it fails, so an unwritten file is not taken for
    // done.
    _made[path] = {digest, Digest(bytes, EVP_md5()), Digest(bytes, EVP_sha1())};
  }

  /// Removes what earlier runs made and this one no longer knows.
  void RemoveOld() {
    // The order of the tests matters: a file that this run made or kept never reaches remove.
    std::erase_if(_before,
                  [&](const auto& old) { return !_made.contains(old.first) && fs::remove(_shipped / old.first); });
  }

  // One line a shipped file: its path, what it was made from, its digests.
  fs::path RecordPath() const { return _shipped / ".packed"; }

  void ReadRecord() {
    std::ifstream record(RecordPath());
    std::string path;
    Made made;
    // A tab ends the path, so that it may hold blanks. A missing record or a broken line ends the
    // loop, and what wasn't read is packed anew.
    while (std::getline(record, path, '\t') && record >> made.Stamp >> made.Hash >> made.Sha1) {
      _before[path] = made;
      // Skips the end of the line, which would otherwise begin the next path.
      record.ignore();
    }
  }

  void WriteRecord() const {
    std::string text;
    for (const auto& [path, made] : _made) {
      text += path + "\t" + made.Stamp + " " + made.Hash + " " + made.Sha1 + "\n";
    }
    WriteFile(RecordPath(), text);
  }

  fs::path _content, _shipped;
  std::string _platform, _version;
  int _versionCode = 0;
  Value _keys;
  Source _resources;
  std::vector<Source> _bundles, _packs;
  std::map<std::string, std::string> _fonts;  // shipped as they are
  // By path below `_shipped`: what the record said, and what this run has made or found unchanged.
  std::map<std::string, Made> _before, _made;
  std::vector<std::string> _problems;
  std::optional<Pieces> _pieces;
  std::string _piecesStamp;
  std::set<std::string> _textKeys;
};

}  // namespace

std::vector<std::string> PackContent(const fs::path& content, const fs::path& shipped, const std::string& platform) {
  try {
    // Has a name so that the lock lasts until the return; a bare temporary would give it up at the
    // end of this line.
    const Turn turn(shipped);
    return Packer(content, shipped, platform).Run();
  } catch (const std::exception& error) {
    // The text of an exception is then the only problem given.
    return {error.what()};
  }
}
