#include <fmt/format.h>

#include "engine/asset/Bundle.h"
#include "engine/asset/Json.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Renderer.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

// Models as artists' tools write them: binary glTF 2.0. They become templates, with a renderer for each material. The
// tools' space is right-handed: x is mirrored, and so triangles are turned.

static const Ref<Material>& StandInMaterial() {
  static const auto material = [] {
    auto striking = New<Material>("Unlit");
    striking->Set("_MainTex", Texture::StandIn());
    return striking;
  }();
  return material;
}

namespace {

class ModelReader {
 public:
  explicit ModelReader(AssetFile& file) : _file(file) {
    constexpr size_t kHeader = 12, kChunkHeader = 8;
    const std::string_view bytes = file.Bytes;
    if (!bytes.starts_with("glTF")) throw FormatError("it is no binary glTF file.");
    const size_t textAt = kHeader + kChunkHeader, textSize = Read<uint32_t>(bytes, kHeader);
    _described = Json::ParseFile(Part(bytes, textAt, textSize), file.Path);
    const size_t dataAt = textAt + textSize + kChunkHeader;
    _data = Part(bytes, dataAt, Read<uint32_t>(bytes, dataAt - kChunkHeader));
  }

  /// Puts the model's objects below the root; a single group becomes the root itself.
  void ReadInto(const Ref<SceneObject>& root) {
    const Value& scene = _described["scenes"][_described["scene"].To<size_t>(0)]["nodes"];
    const Value& only = Node(scene[0]);
    if (scene.Size() == 1 && only["mesh"].IsNone()) {
      ReadNode(only, root);
    } else {
      ReadChildren(scene, root);
    }
  }

 private:
  // ---------------------------------------------------------------- bytes

  static constexpr int kByte = 5120, kUnsignedByte = 5121, kUnsignedShort = 5123, kUnsignedInt = 5125, kFloat = 5126;

  static std::string_view Part(std::string_view bytes, size_t at, size_t size) {
    if (at > bytes.size() || size > bytes.size() - at) throw FormatError("it ends too early.");
    return bytes.substr(at, size);
  }
  template <class T>
  static T Read(std::string_view bytes, size_t at) {
    T read;
    std::memcpy(&read, Part(bytes, at, sizeof read).data(), sizeof read);
    return read;
  }

  /// Several objects may have the same surface, and each gets its own: a small file could ask for any amount of memory.
  void Count(size_t items, size_t size) {
    constexpr size_t kMost = 64 << 20;
    if (items > (kMost - _made) / size) throw FormatError("more would come of it than any model has.");
    _made += items * size;
  }

  /// Calls `take` with each element, which the file stores as T.
  template <class T, class F>
  void ForEach(const Value& accessor, F take) {
    const Value& view = _described["bufferViews"][accessor["bufferView"].To<size_t>(SIZE_MAX)];
    const auto stride = view["byteStride"].To<size_t>(sizeof(T));
    const std::string_view bytes = Part(_data, view["byteOffset"].To<size_t>(0), view["byteLength"].To<size_t>(0));
    const auto from = accessor["byteOffset"].To<size_t>(0), count = accessor["count"].To<size_t>(0);
    if (stride < sizeof(T)) throw FormatError("its numbers lie in each other.");
    Count(count, sizeof(T));
    for (size_t i = 0; i < count; i++) take(Read<T>(bytes, from + i * stride));
  }

  /// The same for vectors, which may be stored as shares of a small integer's greatest value.
  template <class V, class F>
  void ForEachVector(const Value& index, F take) {
    const Value& accessor = _described["accessors"][index.To<size_t>(SIZE_MAX)];
    const std::string type = "VEC" + std::to_string(V::length());
    const auto whole = [&]<class T>(T) {
      ForEach<glm::vec<V::length(), T>>(accessor, [&](auto stored) {
        take(glm::max(V(stored) / static_cast<float>(std::numeric_limits<T>::max()), -1.f));
      });
    };
    const int form = accessor["type"].Text() == type ? accessor["componentType"].To<int>(0) : 0;
    const bool isShare = accessor["normalized"].To<bool>(false);
    if (form == kFloat) return ForEach<V>(accessor, take);
    if (form == kByte && isShare) return whole(int8_t());
    if (form == kUnsignedByte && isShare) return whole(uint8_t());
    if (form == kUnsignedShort && isShare) return whole(uint16_t());
    throw FormatError("its numbers have another form than " + type + ".");
  }

  // ---------------------------------------------------------------- objects

  const Value& Node(const Value& index) {
    const auto at = index.To<size_t>(SIZE_MAX);
    if (at >= _described["nodes"].Size()) throw FormatError("it names an object that it does not have.");
    return _described["nodes"][at];
  }

  void ReadChildren(const Value& indices, const Ref<SceneObject>& parent) {
    for (const Value& index : indices.Items()) {
      const Value& node = Node(index);
      if (!_placed.insert(&node).second) throw FormatError("an object stands in it twice.");
      ReadNode(node, SceneObject::Create("", parent));
    }
  }

  void ReadNode(const Value& node, const Ref<SceneObject>& object) {
    object->Name = node["name"].Text();
    if (!node["matrix"].IsNone()) throw FormatError("\"" + object->Name + "\" has a matrix in place of its pose.");
    const auto part = [&](const char* name, size_t i, float otherwise) { return node[name][i].To<float>(otherwise); };
    const auto vector = [&](const char* name, float otherwise) {
      return glm::vec3(part(name, 0, otherwise), part(name, 1, otherwise), part(name, 2, otherwise));
    };
    object->SetLocalPosition(vector("translation", 0) * glm::vec3(-1, 1, 1));
    object->SetLocalScale(vector("scale", 1));
    const glm::vec3 axis = vector("rotation", 0);
    object->SetLocalRotation(glm::quat(part("rotation", 3, 1), axis.x, -axis.y, -axis.z));

    if (!node["mesh"].IsNone()) {
      for (const Value& primitive : _described["meshes"][node["mesh"].To<size_t>(SIZE_MAX)]["primitives"].Items()) {
        auto& renderer = object->Add<Renderer>();
        renderer.Mesh = ReadMesh(primitive);
        renderer.Material = FindMaterial(primitive["material"]);
      }
    }
    ReadChildren(node["children"], object);
  }

  // ---------------------------------------------------------------- surfaces

  Ref<Mesh> ReadMesh(const Value& primitive) {
    constexpr size_t kSurface = 4 << 10;  // with its renderer, even if it has no triangles
    Count(1, kSurface);
    const Value& attributes = primitive["attributes"];
    auto mesh = New<Mesh>();
    ForEachVector<glm::vec3>(attributes["POSITION"], [&](glm::vec3 at) {
      mesh->Vertices.push_back({.Position = {-at.x, at.y, at.z}, .Color = {}});
    });
    const auto fill = [&]<class V>(const char* name, V, auto set) {
      if (attributes[name].IsNone()) return;
      size_t i = 0;
      ForEachVector<V>(attributes[name], [&](V read) {
        if (i < mesh->Vertices.size()) set(mesh->Vertices[i++], read);
      });
    };
    fill("NORMAL", glm::vec3(), [](Vertex& vertex, glm::vec3 n) { vertex.Normal = {-n.x, n.y, n.z}; });
    fill("TEXCOORD_0", glm::vec2(), [](Vertex& vertex, glm::vec2 at) { vertex.TexCoord = {at.x, 1 - at.y}; });
    fill("COLOR_0", glm::vec4(), [](Vertex& vertex, glm::vec4 c) { vertex.Color = Color{c.r, c.g, c.b, c.a}; });

    const auto add = [&](uint32_t index) {
      if (index >= mesh->Vertices.size()) throw FormatError("a triangle has a corner that is not there.");
      mesh->Indices.push_back(index);
    };
    const Value& indices = _described["accessors"][primitive["indices"].To<size_t>(SIZE_MAX)];
    switch (indices["componentType"].To<int>(0)) {
      case kUnsignedShort:
        ForEach<uint16_t>(indices, add);
        break;
      case kUnsignedInt:
        ForEach<uint32_t>(indices, add);
        break;
      default:
        throw FormatError("its triangles have another form.");
    }
    if (mesh->Indices.size() % 3 != 0) throw FormatError("its last triangle is not complete.");
    for (size_t i = 0; i < mesh->Indices.size(); i += 3) std::swap(mesh->Indices[i + 1], mesh->Indices[i + 2]);
    return mesh;
  }

  /// The material asset with the name that the model gives: beside the model, or else anywhere in reach.
  Ref<Material> FindMaterial(const Value& index) const {
    const std::string name = _described["materials"][index.To<size_t>(SIZE_MAX)]["name"].Text();
    const std::string folder = _file.Name.substr(0, _file.Name.rfind('/') + 1);
    for (const std::string& path : {folder + name, name}) {
      if (const auto found = _file.Source.LoadReferred(path, TypeOf<Material>())) return found.As<Material>();
    }
    Log::Error(fmt::format("The model \"{}/{}\" names the material \"{}\", which is not there.", _file.Source.Name,
                           _file.Path, name));
    return StandInMaterial();
  }

  AssetFile& _file;
  Value _described;
  std::string_view _data;
  size_t _made = 0;  // bytes
  std::set<const Value*> _placed;
};

}  // namespace

/// One that is damaged is logged with its name, and a striking board stands in for it.
static Ref<SceneObject> ReadModel(AssetFile& file) {
  const std::string name = file.Name.substr(file.Name.rfind('/') + 1);
  auto root = New<SceneObject>(name);
  try {
    ModelReader(file).ReadInto(root);
  } catch (const std::exception& error) {
    Log::Error(fmt::format("The model \"{}/{}\" can't be read: {}", file.Source.Name, file.Path, error.what()));
    DestroyNow(root);
    root = New<SceneObject>(name);
    auto& board = SceneObject::Create("", root)->Add<Renderer>();
    board.Mesh = Mesh::Quad(2, 2);
    board.Material = StandInMaterial();
  }
  return root;
}
static const AssetKind modelKind(".glb", ReadModel);
