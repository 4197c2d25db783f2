#pragma once

#include <OgreHardwareIndexBuffer.h>
#include <OgreHardwareVertexBuffer.h>
#include <OgreVertexIndexData.h>

namespace tolvex {

// Frequently updated squares on the GPU, with four corners and two triangles each.
class Squares {
public:
    explicit Squares(std::size_t cornerSize) : cornerSize(cornerSize) {}

    // Replaces all squares; grows if necessary.
    void Write(const void* corners, std::size_t count);
    // Data for rendering all or some squares. The caller defines the layout of a corner.
    Ogre::VertexData vertices;
    const Ogre::HardwareIndexBufferSharedPtr& Indices() const { return indices; }

private:
    void Reserve(std::size_t count);

    std::size_t cornerSize;
    std::size_t room = 0;
    Ogre::HardwareVertexBufferSharedPtr buffer;
    Ogre::HardwareIndexBufferSharedPtr indices;
};

}
