#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/type/Type.h"

class Asset;

/// Builds the objects that a scene, template or settings file describes. What is wrong in it is reported with file,
/// place and cause, and the rest is still built.
class ObjectReader : private RecordReader {
 public:
  /// Finds an asset that the file names: empty when there is none. The reference inside may be none, too: `tools/pack`
  /// only asks whether there is such an asset, and doesn't load it.
  using AssetFinder = std::function<std::optional<Ref<Object>>(const std::string& name, const Type& type)>;
  using Reporter = std::function<void(const std::string& problem)>;

  ObjectReader(std::string file, AssetFinder findAsset, Reporter report);

  /// None when the text is malformed. `known` gets the object before its fields are read: other files may refer back
  /// to it.
  Ref<SceneObject> ReadTemplate(std::string_view text, Ref<Object>& known);
  /// The roots of a scene.
  std::vector<Ref<SceneObject>> ReadScene(std::string_view text);
  /// An asset of the class that the text names, or else of `className`.
  Ref<Asset> ReadSettings(std::string_view text, std::string_view className);

 private:
  struct Part {
    Ref<Component> Component;
    const Value* Description;
  };

  struct Place {
    std::string_view Name;
    const Value* Read = nullptr;
    int Index = -1;  // in a list
  };

  Value Parse(std::string_view text, ValueKind kind);
  void ReadObject(const Ref<SceneObject>& object, const Value& description);
  void AddModel(const Ref<SceneObject>& object, const std::string& name);
  void ReadPart(const Ref<SceneObject>& object, const Value& description);
  void FillParts();

  void FillFields(const Type& type, void* object, const Value& description);
  void FillField(const Type& type, void* object, std::string_view name, const Value& value);
  void Fill(const Type& type, void* record, const Dictionary& entries) override;
  Value FindAll(const Value& names, const Type& type);
  Ref<Object> Find(const std::string& name, const Type& type);
  Ref<Object> FindAsset(const std::string& name, const Type& type);
  Ref<Object> FindInTree(std::string_view path, const Type& type) const;

  /// Runs `read`; what it throws is reported with this place.
  template <class F>
  void Try(Place place, F read);
  void Report(std::string_view cause);

  std::string _file;
  AssetFinder _findAsset;
  Reporter _report;
  std::vector<Ref<SceneObject>> _roots;
  bool _isScene = false;  // a path begins with a root's name; in a template it begins below the only root
  std::vector<Part> _parts;

  // Where it is reading, for reports.
  const SceneObject* _object = nullptr;
  std::vector<Place> _place;
};

/// A key of objects in files, besides `parts` and `children`.
///   static const ObjectKey rect("rect", [](SceneObject& object, const Value& value) { ... });
struct ObjectKey {
  ObjectKey(std::string_view name, std::function<void(SceneObject&, const Value&)> read);
};
