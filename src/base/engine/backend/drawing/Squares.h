#pragma once

#include <OgreHardwareIndexBuffer.h>
#include <OgreHardwareVertexBuffer.h>
#include <OgreVertexIndexData.h>

namespace tolvex {

// Squares on the graphics device that are written anew again and again: four corners each, and two triangles.
class Squares {
public:
    explicit Squares(std::size_t cornerSize) : cornerSize(cornerSize) {}

    // Makes room for so many, and takes all of these.
    void Write(const void* corners, std::size_t count);
    // What Ogre needs to draw all or some of them. The layout of a corner is the user's.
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
