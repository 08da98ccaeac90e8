/*
 * Keeps the list that tells by a file's ending how it is read, and adds the kinds for texts,
 * templates, settings and scenes. Each AssetKind enters itself when it is constructed; EndingOf
 * then finds the ending of a path, All the kinds for that ending, and MayGive whether a kind can
 * lead to the wanted type. Templates, settings and scenes share ReaderFor, which looks up the
 * assets they refer to in their bundle.
 */
#include "engine/asset/Asset.h"

#include "engine/asset/Bundle.h"
#include "engine/asset/Json.h"
#include "engine/asset/ObjectReader.h"
#include "engine/asset/SceneAsset.h"

Ref<Object> AsType(const Ref<Object>& object, const Type& type) {
  if (CastObject(object, type)) return object;
  // A scene object also stands for its components, so the one of the wanted type is returned, if
  // it has one.
  if (const auto owner = object.As<SceneObject>()) return owner->Get(type.Name);
  return nullptr;
}

static std::vector<const AssetKind*>& Kinds() {
  // Made on first use, so that static kinds in other source files can enter themselves in whatever
  // order they are initialized.
  static std::vector<const AssetKind*> kinds;
  return kinds;
}

AssetKind::AssetKind(std::string_view ending, const Type& (*makes)(), std::function<Ref<Object>(AssetFile&)> read)
    : Ending(ending), Makes(makes), Read(std::move(read)) {
  // The list keeps the address, so a kind has to stay in place as long as the list is used.
  Kinds().push_back(this);
}

// Says only what is possible: the wanted type may be broader or narrower than what is made, or a
// component or interface found on a scene object. AsType decides for the object itself.
bool AssetKind::MayGive(const Type& type) const {
  const Type& made = Makes();
  if (made.Is(type) || type.Is(made)) return true;
  const bool isInterface = !type.Is(TypeOf<Object>());
  return made.Is(TypeOf<SceneObject>()) && (isInterface || type.Is(TypeOf<Component>()));
}

std::string_view AssetKind::EndingOf(std::string_view path) {
  std::string_view longest;
  for (const AssetKind* kind : Kinds()) {
    // "Shop.template.json" ends in both ".json" and ".template.json"; the longer one wins. Without
    // a match the result is empty.
    if (path.ends_with(kind->Ending) && kind->Ending.size() > longest.size()) longest = kind->Ending;
  }
  return longest;
}

std::vector<const AssetKind*> AssetKind::All(std::string_view ending) {
  std::vector<const AssetKind*> all;
  std::ranges::copy_if(Kinds(), std::back_inserter(all), [&](const AssetKind* kind) { return kind->Ending == ending; });
  return all;
}

// ---------------------------------------------------------------- the kinds that need neither picture nor sound

static Ref<TextAsset> ReadText(AssetFile& file) {
  auto asset = New<TextAsset>();
  asset->Text = std::move(file.Bytes);
  return asset;
}

// The reader keeps a reference to the bundle and must not outlive it.
static ObjectReader ReaderFor(const std::string& path, Bundle& source) {
  const auto findAsset = [&source](const std::string& name, const Type& type) -> std::optional<Ref<Object>> {
    const auto asset = source.LoadReferred(name, type);
    return asset ? std::optional(asset) : std::nullopt;
  };
  return ObjectReader(source.Name + "/" + path, findAsset, [](const std::string& problem) { Log::Error(problem); });
}

static Ref<SceneObject> ReadTemplate(AssetFile& file) {
  auto root = ReaderFor(file.Path, file.Source).ReadTemplate(file.Bytes, file.Result);
  if (root) root->Validate();
  return root;
}

// Fields by class name that replace those of the settings files. They only affect files read
// afterwards.
[[clang::no_destroy]] Dictionary SettingsOfToday;

static Ref<Asset> ReadSettings(AssetFile& file) {
  // Without a "/" rfind gives npos, and adding 1 wraps to 0, so the whole name is taken.
  const std::string_view className = std::string_view(file.Name).substr(file.Name.rfind('/') + 1);
  if (const Value* today = SettingsOfToday.Find(className)) {
    Dictionary fields = Json::Parse(file.Bytes).Entries();
    for (const auto& [name, value] : today->Entries()) fields.Set(name, value);
    file.Bytes = Json::Write(fields);
  }
  return ReaderFor(file.Path, file.Source).ReadSettings(file.Bytes, className);
}

// Keeps only the text and its bundle; each call of Build makes new objects from them.
static Ref<SceneAsset> ReadScene(AssetFile& file) {
  auto asset = New<SceneAsset>();
  asset->Source = &file.Source;
  asset->Text = std::move(file.Bytes);
  return asset;
}

std::vector<Ref<SceneObject>> SceneAsset::Build() const {
  auto roots = ReaderFor(Name + ".scene.json", *Source.Get()).ReadScene(Text);
  // Starts only when all roots have been read.
  for (const auto& root : roots) root->Validate();
  return roots;
}

// Constructing the entries is what registers them. Their order doesn't matter to EndingOf, which
// goes by length.
static const AssetKind kinds[] = {
    {".json", ReadText},
    {".xml", ReadText},
    {".txt", ReadText},
    {".lua", ReadText},
    {".template.json", ReadTemplate},
    {".settings.json", ReadSettings},
    {".scene.json", ReadScene},
};
