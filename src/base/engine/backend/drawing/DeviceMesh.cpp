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

std::vector<Corner> Corners(const Mesh& mesh) {
    std::vector<Corner> corners(mesh.positions.size());
    for (std::size_t i = 0; i < corners.size(); ++i) {
        corners[i].position = Ogre::Vector3f(ToOgre(mesh.positions[i]).ptr());
        if (i < mesh.normals.size()) corners[i].normal = Ogre::Vector3f(ToOgre(mesh.normals[i]).ptr());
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

DeviceMesh::DeviceMesh(const Mesh& mesh) {
    const std::vector<Corner> corners = Corners(mesh);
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

    for (const auto& part : mesh.parts)
        parts.push_back(Indices(part));
    for (const Corner& corner : corners) {
        bounds.merge(Ogre::Vector3(corner.position.ptr()));
        radius = std::max(radius, corner.position.length());
    }
}

std::shared_ptr<DeviceMesh> DeviceMeshes::Find(const std::shared_ptr<Mesh>& mesh) {
    Held& entry = held[mesh.get()];
    auto device = entry.device.lock();
    if (!device || entry.mesh.lock() != mesh || entry.revision != mesh->Revision()) {
        device = std::make_shared<DeviceMesh>(*mesh);
        entry = {mesh, mesh->Revision(), device};
    }
    return device;
}

}
