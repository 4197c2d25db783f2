/*
 * Converts the game's meshes into vertex and index buffers for Ogre and shares them between users.
 * DeviceMeshes::Find looks for a device mesh that fits the mesh, its revision and its shape
 * weights, and builds one if there is none. The constructor applies the shapes, converts the
 * corners to the library's axes, uploads them and measures the bounds. WithLight derives vertex
 * data with an additional light value per corner.
 */
#include "base/engine/backend/drawing/DeviceMesh.h"

#include "base/engine/backend/drawing/Convert.h"

#include <OgreHardwareBufferManager.h>
#include <algorithm>
#include <string_view>
#include <unordered_map>

namespace tolvex {

namespace {

// Must match the elements that the constructor adds to the layout, as the buffer is a plain copy
// of these structs.
struct DeviceCorner {
    Ogre::Vector3f position;
    Ogre::Vector3f normal;
    UiColor color;
    Vector2 uv;
};

// Bone indices and weights of a corner.
struct BoneWeights {
    std::array<std::uint8_t, 4> indices;
    std::array<std::uint8_t, 4> weights;
};

// Surface normals, computed from the adjacent triangles. Corners at the same position, as along texture seams, share
// one.
std::vector<Vector3> Facing(const Mesh& mesh, const std::vector<std::uint32_t>& first,
                            const std::vector<Vector3>& places) {
    // Only the first corner at each place gets a result. The others stay zero, so callers must
    // look up `facing[first[i]]`.
    std::vector<Vector3> facing(places.size());
    for (const auto& part : mesh.parts)
        for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
            const Vector3 a = places[part[i]];
            // The length of the cross product is twice the triangle's area. It isn't normalized
            // here, so that large triangles have more influence on the sum.
            const Vector3 out = Cross(places[part[i + 1]] - a, places[part[i + 2]] - a);
            for (std::size_t k = i; k < i + 3; ++k)
                facing[first[part[k]]] += out;
        }
    for (std::size_t i = 0; i < facing.size(); ++i)
        if (first[i] == i) facing[i] = facing[i].Normalized();
    return facing;
}

std::vector<std::uint32_t> FirstAtPlace(const Mesh& mesh) {
    std::unordered_map<std::string_view, std::uint32_t> seen;
    seen.reserve(mesh.positions.size());
    std::vector<std::uint32_t> first(mesh.positions.size());
    // The bytes of a position serve as the key, so only exactly equal ones match. Places A, B, A
    // give 0, 1, 0. The keys point into the mesh, which must not change meanwhile.
    for (std::uint32_t i = 0; i < first.size(); ++i)
        first[i] =
            seen.try_emplace({reinterpret_cast<const char*>(&mesh.positions[i]), sizeof(Vector3)}, i).first->second;
    return first;
}

// Whether a corner is at the border of the surface. Inside, each neighbour appears once before and once after another
// one.
std::vector<bool> IsEdge(const Mesh& mesh, const std::vector<std::uint32_t>& first) {
    // Sums the next minus the previous neighbour for each triangle at a corner. Around corner 0,
    // the closed ring (0,1,2), (0,2,3), (0,3,1) gives (1-2) + (2-3) + (3-1) = 0. Without the last
    // triangle, -2 remains, which marks a border. The differences can be negative, hence the
    // signed type.
    std::vector<std::int64_t> open(first.size());
    for (const auto& part : mesh.parts)
        for (std::size_t i = 0; i + 2 < part.size(); i += 3)
            for (std::size_t k = 0; k < 3; ++k)
                open[first[part[i + k]]] += std::int64_t(first[part[i + (k + 1) % 3]]) - first[part[i + (k + 2) % 3]];
    std::vector<bool> isEdge(first.size());
    for (std::size_t i = 0; i < first.size(); ++i)
        isEdge[i] = open[first[i]] != 0;
    return isEdge;
}

Mesh Shaped(const Mesh& mesh, const std::vector<float>& shapes) {
    // Only positions and normals are filled in. Corners takes colors and texture coordinates from
    // the original mesh.
    Mesh shaped;
    shaped.positions = mesh.positions;
    shaped.normals = mesh.normals;
    // Shapes without a weight count as 0, and surplus weights are ignored.
    for (std::size_t i = 0; i < std::min(shapes.size(), mesh.shapes.size()); ++i) {
        const Mesh::Shape& shape = mesh.shapes[i];
        if (shapes[i] == 0) continue;
        // Weights are percentages: 50 adds half of the offset.
        for (std::size_t corner = 0; corner < shape.positions.size(); ++corner)
            shaped.positions[corner] += shape.positions[corner] * (shapes[i] / 100);
    }
    // Both normals use the grouping of the unshaped mesh, so corners that shared a place stay
    // together even if a shape separates them.
    const auto first = FirstAtPlace(mesh);
    const auto was = Facing(mesh, first, mesh.positions);
    const auto is = Facing(mesh, first, shaped.positions);
    // At a border, half of the triangles are missing, so adjacent surfaces would be lit differently.
    const std::vector<bool> isEdge = IsEdge(mesh, first);
    // Adds only the change of the computed normal, which keeps the smoothing stored in the mesh.
    // Where a shape doesn't tilt the surface, `is` and `was` cancel out.
    for (std::size_t i = 0; i < shaped.normals.size(); ++i)
        if (!isEdge[i]) shaped.normals[i] = (shaped.normals[i] + is[first[i]] - was[first[i]]).Normalized();
    return shaped;
}

std::vector<DeviceCorner> Corners(const Mesh& mesh, const Mesh& shaped) {
    std::vector<DeviceCorner> corners(shaped.positions.size());
    for (std::size_t i = 0; i < corners.size(); ++i) {
        corners[i].position = Ogre::Vector3f(ToOgre(shaped.positions[i]).ptr());
        if (i < shaped.normals.size()) corners[i].normal = Ogre::Vector3f(ToOgre(shaped.normals[i]).ptr());
        if (i < mesh.colors.size()) corners[i].color = mesh.colors[i];
        if (i < mesh.uvs.size()) corners[i].uv = mesh.uvs[i];
    }
    return corners;
}

std::unique_ptr<Ogre::IndexData> Indices(const std::vector<std::uint32_t>& part) {
    auto data = std::make_unique<Ogre::IndexData>();
    data->indexCount = part.size();
    // An empty part still gets an entry, without a buffer, so that part numbers stay the same as
    // in the mesh. Its index count of 0 tells users to skip it.
    if (part.empty()) return data;
    data->indexBuffer = Ogre::HardwareBufferManager::getSingleton().createIndexBuffer(
        Ogre::HardwareIndexBuffer::IT_32BIT, part.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    // The library expects the opposite winding order.
    std::vector<std::uint32_t> turned = part;
    // The triangle 0, 1, 2 becomes 0, 2, 1.
    for (std::size_t i = 0; i + 2 < turned.size(); i += 3)
        std::swap(turned[i + 1], turned[i + 2]);
    data->indexBuffer->writeData(0, turned.size() * sizeof(std::uint32_t), turned.data(), true);
    return data;
}

}

DeviceMesh::DeviceMesh(const Mesh& mesh, const std::vector<float>& shapes) {
    const std::vector<DeviceCorner> corners =
        shapes.empty() ? Corners(mesh, mesh) : Corners(mesh, Shaped(mesh, shapes));
    Ogre::VertexDeclaration& layout = *vertices.vertexDeclaration;
    layout.addElement(0, offsetof(DeviceCorner, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    layout.addElement(0, offsetof(DeviceCorner, normal), Ogre::VET_FLOAT3, Ogre::VES_NORMAL);
    layout.addElement(0, offsetof(DeviceCorner, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    layout.addElement(0, offsetof(DeviceCorner, uv), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES);
    vertices.vertexCount = corners.size();
    // A mesh without corners ends up with no parts, null bounds and radius 0.
    if (corners.empty()) return;

    const auto buffer = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
        sizeof(DeviceCorner), corners.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    buffer->writeData(0, corners.size() * sizeof(DeviceCorner), corners.data(), true);
    vertices.vertexBufferBinding->setBinding(0, buffer);
    if (!mesh.bones.empty()) AddBoneWeights(mesh);

    for (const auto& part : mesh.parts)
        parts.push_back(Indices(part));
    for (const DeviceCorner& corner : corners) {
        bounds.merge(Ogre::Vector3(corner.position.ptr()));
        // Measured from the origin of the mesh, not from the centre of the box, so it holds for
        // any rotation. Corners at x = 1 and x = 3 give 3.
        radius = std::max(radius, corner.position.length());
    }
}

std::unique_ptr<Ogre::VertexData> DeviceMesh::WithLight(const std::vector<Vector3>& light) const {
    // The clone has its own layout and bindings but shares the existing buffers, so this mesh
    // stays unlit and no corners are copied.
    std::unique_ptr<Ogre::VertexData> lit(vertices.clone(false));
    if (light.empty()) return lit;
    // The first free source is 1 without bones and 2 with them. `light` needs one entry per
    // corner, in the same order.
    const unsigned short source = lit->vertexBufferBinding->getNextIndex();
    lit->vertexDeclaration->addElement(source, 0, Ogre::VET_FLOAT3, Ogre::VES_TEXTURE_COORDINATES, 1);
    const auto buffer = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
        sizeof(Vector3), light.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    buffer->writeData(0, light.size() * sizeof(Vector3), light.data(), true);
    lit->vertexBufferBinding->setBinding(source, buffer);
    return lit;
}

void DeviceMesh::AddBoneWeights(const Mesh& mesh) {
    std::vector<BoneWeights> weights(mesh.positions.size());
    // Both bone arrays must be at least as long as the positions, which isn't checked here.
    for (std::size_t i = 0; i < weights.size(); ++i)
        weights[i] = {mesh.boneIndices[i], mesh.boneWeights[i]};
    Ogre::VertexDeclaration& layout = *vertices.vertexDeclaration;
    layout.addElement(1, offsetof(BoneWeights, indices), Ogre::VET_UBYTE4, Ogre::VES_BLEND_INDICES);
    layout.addElement(1, offsetof(BoneWeights, weights), Ogre::VET_UBYTE4_NORM, Ogre::VES_BLEND_WEIGHTS);
    const auto buffer = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
        sizeof(BoneWeights), weights.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    buffer->writeData(0, weights.size() * sizeof(BoneWeights), weights.data(), true);
    vertices.vertexBufferBinding->setBinding(1, buffer);
}

std::shared_ptr<DeviceMesh> DeviceMeshes::Find(const std::shared_ptr<Mesh>& mesh, const std::vector<float>& shapes) {
    // Weights have no effect on a mesh without shapes, so they are left out of the key and all its
    // users share one entry.
    const std::pair key(mesh.get(), mesh->shapes.empty() ? std::vector<float>() : shapes);
    // Expired entries are removed only when a new key comes in, and before `entry` refers into the
    // container.
    if (!held.contains(key)) std::erase_if(held, [](const auto& entry) { return entry.second.device.expired(); });
    Held& entry = held[key];
    auto device = entry.device.lock();
    // The key holds just an address, which a later mesh may reuse, so the mesh itself is compared
    // too. The revision reveals changes to the same mesh.
    if (!device || entry.mesh.lock() != mesh || entry.revision != mesh->Revision()) {
        device = std::make_shared<DeviceMesh>(*mesh, key.second);
        // The entry doesn't keep the device mesh alive. It lasts as long as a caller holds the
        // returned pointer.
        entry = {mesh, mesh->Revision(), device};
    }
    return device;
}

}
