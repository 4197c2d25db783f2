/*
 * Loads meshes from array files or shape lists, saves them, and manages reads that run ahead on
 * other threads. Announce starts such a read and stores it by path; Load takes it out again, or
 * reads the file itself if nothing was announced. Both use Read, which chooses the format by the
 * file ending and remembers the file of a fine mesh, so that Coarse can fetch the simpler version
 * on first request. Save and ReadArrays must agree on the names and the order of entries.
 */
#include "base/engine/Mesh.h"

#include "base/core/Prefetched.h"
#include "base/core/Process.h"
#include "base/core/StringExtensions.h"
#include "base/engine/ArrayFile.h"
#include "base/engine/CrowdBuilder.h"
#include "base/engine/ShapeList.h"

#include <algorithm>
#include <map>
#include <utility>

namespace tolvex {

namespace {

// The limit in Corner.glsl.
constexpr std::size_t mostBones = 64;

// Rejects indices beyond the end of an array, which would crash the renderer.
void Check(const Mesh& mesh) {
    const std::size_t corners = mesh.positions.size();
    for (const auto& part : mesh.parts)
        if (std::ranges::any_of(part, [&](std::uint32_t corner) { return corner >= corners; }))
            throw std::runtime_error("The mesh refers to a vertex that does not exist.");
    // A shape may cover fewer vertices than the mesh, but not more. If the mesh has no normals,
    // its shapes must have none either.
    for (const Mesh::Shape& shape : mesh.shapes)
        if (shape.positions.size() > corners || shape.normals.size() > mesh.normals.size())
            throw std::runtime_error("The shape " + shape.name + " moves vertices that do not exist.");
    if (mesh.bones.empty()) return;
    if (mesh.bones.size() > mostBones) throw std::runtime_error("The mesh has more bones than can be drawn.");
    if (mesh.intoBones.size() != mesh.bones.size() || mesh.boneIndices.size() != corners ||
        mesh.boneWeights.size() != corners)
        throw std::runtime_error("The mesh has bones, but its vertices have no weights.");
    // Indices are checked even where their weight is 0, so unused places must also name an
    // existing bone, such as 0.
    for (const auto& indices : mesh.boneIndices)
        if (std::ranges::any_of(indices, [&](std::uint8_t bone) { return bone >= mesh.bones.size(); }))
            throw std::runtime_error("The mesh refers to a bone that does not exist.");
}

// Repeated entries build lists: each "part" adds one, and each "shape" begins a shape to which the
// following "moves" and "turns" belong. Entries with unknown names are ignored, as are moves and
// turns before the first shape.
std::shared_ptr<Mesh> ReadArrays(std::string_view content) {
    auto mesh = std::make_shared<Mesh>();
    for (const ArrayFile::Entry& entry : ArrayFile::Read(content)) {
        if (entry.name == "positions")
            mesh->positions = entry.As<Vector3>();
        else if (entry.name == "normals")
            mesh->normals = entry.As<Vector3>();
        else if (entry.name == "uvs")
            mesh->uvs = entry.As<Vector2>();
        else if (entry.name == "colors")
            mesh->colors = entry.As<UiColor>();
        else if (entry.name == "part")
            mesh->parts.push_back(entry.As<std::uint32_t>());
        else if (entry.name == "bones")
            for (const std::string_view bone : StringExtensions::SplitToLines(entry.bytes))
                mesh->bones.emplace_back(bone);
        else if (entry.name == "intoBones")
            mesh->intoBones = entry.As<Rows>();
        else if (entry.name == "boneIndices")
            mesh->boneIndices = entry.As<std::array<std::uint8_t, 4>>();
        else if (entry.name == "boneWeights")
            mesh->boneWeights = entry.As<std::array<std::uint8_t, 4>>();
        else if (entry.name == "shape")
            mesh->shapes.push_back({std::string(entry.bytes), {}, {}});
        else if (entry.name == "moves" && !mesh->shapes.empty())
            mesh->shapes.back().positions = entry.As<Vector3>();
        else if (entry.name == "turns" && !mesh->shapes.empty())
            mesh->shapes.back().normals = entry.As<Vector3>();
    }
    Check(*mesh);
    return mesh;
}

// Meshes that other threads read in advance. They are removed when they are requested.
struct AnnouncedMeshes {
    // The key is ResourceFile::path, in Announce as in Load; with different keys, a finished read
    // would never be found.
    std::map<std::string, std::shared_ptr<Prefetched<std::shared_ptr<Mesh>>>> byPath;
};

}

std::string CoarsePath(std::string_view path) {
    // Without a slash, rfind returns npos, and adding 1 wraps around to 0: "Bag" becomes
    // "Coarse/Bag".
    const std::size_t name = path.rfind('/') + 1;
    return std::string(path.substr(0, name)) + "Coarse/" + std::string(path.substr(name));
}

std::shared_ptr<Mesh> Mesh::Load(const ResourceFile& file) {
    if (!Process::Exists()) return Read(file); // in a tool
    // extract removes the entry, so each announced read is handed out once and a later Load reads
    // the file again.
    const auto coming = Process::Get<AnnouncedMeshes>().byPath.extract(file.path);
    return coming ? coming.mapped()->Get() : Read(file);
}

std::shared_ptr<Mesh> Mesh::Read(const ResourceFile& file) {
    auto mesh = file.file.extension() == ".shapes" ? ShapeList::Read(file.file) : ReadArrays(file.Read());
    // The folder decides. A mesh from "Items/Coarse/" gets no `fine`, so its own Coarse returns
    // null.
    mesh->isCoarse = file.path.find("/Coarse/") != std::string::npos;
    if (!mesh->isCoarse) mesh->fine = file;
    return mesh;
}

void Mesh::Announce(std::string_view path, Detail least) {
    const auto file = Resources::Get().Find(path, FileEndings);
    if (!file) return;
    auto& announced = Process::Get<AnnouncedMeshes>().byPath;
    // Prevents a second read of a mesh that is already announced or loaded.
    if (announced.contains(file->path) || Resources::Get().IsLoaded<Mesh>(path)) return;
    if (file->file.extension() == ".shapes") CrowdBuilder::Guests(); // the other thread may need them
    // Only a .shapes file yields both versions by itself, so its task can make the coarse one too.
    // For a .mesh file, Coarse would go through Resources and the announced meshes from the other
    // thread; it is announced separately instead.
    const bool readsBoth = least == Detail::Coarse && file->file.extension() == ".shapes";
    // The task outlives this call, so it holds copies of the file and the flag.
    announced[file->path] = Prefetched<std::shared_ptr<Mesh>>::Start([file = *file, readsBoth] {
        auto mesh = Read(file);
        // The result stays in the mesh, and later calls just return it.
        if (readsBoth) mesh->Coarse();
        return mesh;
    });
    // Passing Fine ends the recursion after one step. If there is no coarse file, that call
    // returns early.
    if (least == Detail::Coarse && !readsBoth) Announce(CoarsePath(path), Detail::Fine);
}

bool Mesh::AreAnnouncedLoaded(std::chrono::steady_clock::time_point end) {
    // Every mesh gets the same end time, not a waiting time of its own. Without announced meshes
    // the result is true.
    return std::ranges::all_of(Process::Get<AnnouncedMeshes>().byPath,
                               [end](const auto& one) { return one.second->IsDoneBefore(end); });
}

void Mesh::ForgetAnnounced() {
    Process::Get<AnnouncedMeshes>().byPath.clear();
}

const std::shared_ptr<Mesh>& Mesh::Coarse() const {
    // Empty if this ran before, if the mesh is coarse itself or if it was not read from a file.
    // The result can be null.
    if (!fine) return coarse;
    // Clears `fine` before the work, so that it is tried only once, even if no coarse file exists
    // or reading throws. This changes the mesh despite const, so two threads must not make the
    // first call at the same time.
    const ResourceFile file = *std::exchange(fine, std::nullopt);
    if (file.file.extension() == ".shapes") {
        coarse = ShapeList::Read(file.file, Detail::Coarse);
        // The path is that of the fine version, so the mark cannot come from it as in Read.
        coarse->isCoarse = true;
    } else if (Resources::Get().Find(CoarsePath(file.path), FileEndings)) {
        coarse = Get(CoarsePath(file.path));
    }
    return coarse;
}

void Mesh::Save(const std::filesystem::path& file) const {
    ArrayFile arrays;
    arrays.Add("positions", positions);
    arrays.Add("normals", normals);
    arrays.Add("uvs", uvs);
    arrays.Add("colors", colors);
    for (const auto& part : parts)
        arrays.Add("part", part);
    if (!bones.empty()) {
        std::string names;
        // Names are separated by line breaks and must not contain any.
        for (const std::string& bone : bones)
            names += bone + "\n";
        arrays.AddBytes("bones", names);
        arrays.Add("intoBones", intoBones);
        arrays.Add("boneIndices", boneIndices);
        arrays.Add("boneWeights", boneWeights);
    }
    // The name has to come first, because ReadArrays adds moves and turns to the latest shape.
    for (const Shape& shape : shapes) {
        arrays.AddBytes("shape", shape.name);
        arrays.Add("moves", shape.positions);
        arrays.Add("turns", shape.normals);
    }
    arrays.Save(file);
}

Bounds Mesh::GetBounds() const {
    if (positions.empty()) return {};
    // Starts at a real corner, because starting at zero would always include the origin. Only the
    // resting positions count, not bones or shapes.
    Bounds bounds{positions.front(), positions.front()};
    for (const Vector3& p : positions) {
        bounds.lowest = {std::min(bounds.lowest.x, p.x), std::min(bounds.lowest.y, p.y),
                         std::min(bounds.lowest.z, p.z)};
        bounds.highest = {std::max(bounds.highest.x, p.x), std::max(bounds.highest.y, p.y),
                          std::max(bounds.highest.z, p.z)};
    }
    return bounds;
}

}
