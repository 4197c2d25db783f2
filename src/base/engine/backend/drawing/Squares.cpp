/*
 * Uploads quads to one vertex buffer and pairs it with a fixed index pattern, which is rebuilt
 * only when the room grows.
 */
#include "base/engine/backend/drawing/Squares.h"

#include <OgreHardwareBufferManager.h>
#include <algorithm>
#include <bit>
#include <cstring>
#include <vector>

namespace tolvex {

void Squares::Reserve(std::size_t count) {
    if (count <= room) return;
    // Powers of two make repeated growth rare: 65 squares get room for 128, thus 512 corners and
    // 768 indices.
    room = std::bit_ceil(std::max<std::size_t>(count, 64));
    Ogre::HardwareBufferManager& manager = Ogre::HardwareBufferManager::getSingleton();
    buffer = manager.createVertexBuffer(cornerSize, room * 4, Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE);
    vertices.vertexBufferBinding->setBinding(0, buffer);

    std::vector<std::uint32_t> order;
    order.reserve(room * 6);
    for (std::uint32_t first = 0; first < room * 4; first += 4)
        order.insert(order.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    indices = manager.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT, order.size(),
                                        Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    indices->writeData(0, order.size() * sizeof(std::uint32_t), order.data(), true);
}

void Squares::Write(const void* corners, std::size_t count) {
    vertices.vertexCount = count * 4;
    // An empty list keeps the old buffers and avoids locking zero bytes.
    if (count == 0) return;
    Reserve(count);
    const std::size_t size = count * 4 * cornerSize;
    // Discarding lets the driver hand out fresh memory while the GPU still reads the old, so
    // everything must be written again.
    std::memcpy(buffer->lock(0, size, Ogre::HardwareBuffer::HBL_DISCARD), corners, size);
    buffer->unlock();
}

}
