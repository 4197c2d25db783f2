#include "base/engine/backend/drawing/DeviceMesh.h"

#include "base/engine/backend/drawing/Convert.h"

#include <OgreHardwareBufferManager.h>
#include <algorithm>

namespace tolvex {

namespace {

struct Corner {
    Ogre::Vector3f position;
    Ogre::Vector3f normal;
    UiColor color;
    Vector2 uv;
};

// How a corner follows its bones.
struct Bond {
    std::array<std::uint8_t, 4> indices;
    std::array<std::uint8_t, 4> weights;
};

Mesh Shaped(const Mesh& mesh, const std::vector<float>& shapes) {
    Mesh shaped;
    shaped.positions = mesh.positions;
    shaped.normals = mesh.normals;
    for (std::size_t i = 0; i < std::min(shapes.size(), mesh.shapes.size()); ++i) {
        const Mesh::Shape& shape = mesh.shapes[i];
        for (std::size_t corner = 0; corner < shape.positions.size(); ++corner)
            shaped.positions[corner] += shape.positions[corner] * (shapes[i] / 100);
        for (std::size_t corner = 0; corner < shape.normals.size(); ++corner)
            shaped.normals[corner] += shape.normals[corner] * (shapes[i] / 100);
    }
    for (Vector3& normal : shaped.normals)
        normal = normal.Normalized();
    return shaped;
}

std::vector<Corner> Corners(const Mesh& mesh, const Mesh& shaped) {
    std::vector<Corner> corners(shaped.positions.size());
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
    if (part.empty()) return data;
    data->indexBuffer = Ogre::HardwareBufferManager::getSingleton().createIndexBuffer(
        Ogre::HardwareIndexBuffer::IT_32BIT, part.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    // The library sees the front of triangles that run the other way round.
    std::vector<std::uint32_t> turned = part;
    for (std::size_t i = 0; i + 2 < turned.size(); i += 3)
        std::swap(turned[i + 1], turned[i + 2]);
    data->indexBuffer->writeData(0, turned.size() * sizeof(std::uint32_t), turned.data(), true);
    return data;
}

}

DeviceMesh::DeviceMesh(const Mesh& mesh, const std::vector<float>& shapes) {
    const std::vector<Corner> corners = shapes.empty() ? Corners(mesh, mesh) : Corners(mesh, Shaped(mesh, shapes));
    Ogre::VertexDeclaration& layout = *vertices.vertexDeclaration;
    layout.addElement(0, offsetof(Corner, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    layout.addElement(0, offsetof(Corner, normal), Ogre::VET_FLOAT3, Ogre::VES_NORMAL);
    layout.addElement(0, offsetof(Corner, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    layout.addElement(0, offsetof(Corner, uv), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES);
    vertices.vertexCount = corners.size();
    if (corners.empty()) return;

    const auto buffer = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
        sizeof(Corner), corners.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    buffer->writeData(0, corners.size() * sizeof(Corner), corners.data(), true);
    vertices.vertexBufferBinding->setBinding(0, buffer);
    if (!mesh.bones.empty()) AddBonds(mesh);

    for (const auto& part : mesh.parts)
        parts.push_back(Indices(part));
    for (const Corner& corner : corners) {
        bounds.merge(Ogre::Vector3(corner.position.ptr()));
        radius = std::max(radius, corner.position.length());
    }
}

void DeviceMesh::AddBonds(const Mesh& mesh) {
    std::vector<Bond> bonds(mesh.positions.size());
    for (std::size_t i = 0; i < bonds.size(); ++i)
        bonds[i] = {mesh.boneIndices[i], mesh.boneWeights[i]};
    Ogre::VertexDeclaration& layout = *vertices.vertexDeclaration;
    layout.addElement(1, offsetof(Bond, indices), Ogre::VET_UBYTE4, Ogre::VES_BLEND_INDICES);
    layout.addElement(1, offsetof(Bond, weights), Ogre::VET_UBYTE4_NORM, Ogre::VES_BLEND_WEIGHTS);
    const auto buffer = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
        sizeof(Bond), bonds.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    buffer->writeData(0, bonds.size() * sizeof(Bond), bonds.data(), true);
    vertices.vertexBufferBinding->setBinding(1, buffer);
}

std::shared_ptr<DeviceMesh> DeviceMeshes::Find(const std::shared_ptr<Mesh>& mesh, const std::vector<float>& shapes) {
    const std::pair key(mesh.get(), mesh->shapes.empty() ? std::vector<float>() : shapes);
    if (!held.contains(key)) std::erase_if(held, [](const auto& entry) { return entry.second.device.expired(); });
    Held& entry = held[key];
    auto device = entry.device.lock();
    if (!device || entry.mesh.lock() != mesh || entry.revision != mesh->Revision()) {
        device = std::make_shared<DeviceMesh>(*mesh, key.second);
        entry = {mesh, mesh->Revision(), device};
    }
    return device;
}

}
