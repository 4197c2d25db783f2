/*
 * Keeps the window's pixels in an offscreen framebuffer and blits them back on request. Resize
 * must come first, because it creates the storage. Take then copies from the window and records
 * whether that worked, and PutBack runs the same blit the other way. Each step restores the OpenGL
 * state it changes, so that other drawing code isn't disturbed.
 */
#include "base/engine/backend/drawing/WindowCopy.h"

#include <GL/gl.h>
#include <GL/glext.h>
#include <string_view>

namespace tolvex {

namespace {

// Restores the OpenGL bindings afterwards, because the library caches them.
class Bindings {
public:
    Bindings() {
        glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &read);
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawn);
        // A blit is clipped by the scissor test, so with the test on only part of the window would
        // be copied.
        if (cuts) glDisable(GL_SCISSOR_TEST);
    }
    ~Bindings() {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<GLuint>(read));
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<GLuint>(drawn));
        if (cuts) glEnable(GL_SCISSOR_TEST);
    }
    Bindings(const Bindings&) = delete;
    Bindings& operator=(const Bindings&) = delete;

private:
    GLint read = 0;
    GLint drawn = 0;
    bool cuts = glIsEnabled(GL_SCISSOR_TEST) == GL_TRUE;
};

// Bits per pixel of the window; 0 if it has no such buffer.
GLint BitsOf(GLenum buffer, GLenum part) {
    GLint kind = GL_NONE;
    GLint bits = 0;
    glGetFramebufferAttachmentParameteriv(GL_FRAMEBUFFER, buffer, GL_FRAMEBUFFER_ATTACHMENT_OBJECT_TYPE, &kind);
    // Asking for the size of an absent attachment is an OpenGL error, so ask for its type first.
    if (kind != GL_NONE) glGetFramebufferAttachmentParameteriv(GL_FRAMEBUFFER, buffer, part, &bits);
    return bits;
}

bool HasExtension(std::string_view wanted) {
    GLint count = 0;
    glGetIntegerv(GL_NUM_EXTENSIONS, &count);
    for (GLint i = 0; i < count; ++i)
        if (wanted == reinterpret_cast<const char*>(glGetStringi(GL_EXTENSIONS, static_cast<GLuint>(i)))) return true;
    return false;
}

}

WindowCopy::~WindowCopy() {
    Release();
}

void WindowCopy::Release() {
    if (frame) glDeleteFramebuffers(1, &frame);
    if (colors) glDeleteTextures(1, &colors);
    if (depths) glDeleteRenderbuffers(1, &depths);
    frame = colors = depths = 0;
}

// Creates the copy in the window's format and row order: drivers then copy the memory directly instead of drawing it.
void WindowCopy::Resize(int newWidth, int newHeight) {
    if (HasSize(newWidth, newHeight)) return;
    width = newWidth;
    height = newHeight;
    // The pixels go with the old storage, so PutBack returns false until the next Take.
    Forget();
    Release();
    // Created after Release, because deleting a bound framebuffer resets its binding to 0 and the
    // old name must not be bound again.
    const Bindings before;
    // Framebuffer 0 is the window; BitsOf asks about whatever is bound here.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const bool hasAlpha = BitsOf(GL_BACK_LEFT, GL_FRAMEBUFFER_ATTACHMENT_ALPHA_SIZE) > 0;
    const bool hasStencil = BitsOf(GL_STENCIL, GL_FRAMEBUFFER_ATTACHMENT_STENCIL_SIZE) > 0;

    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    if (HasExtension("GL_MESA_framebuffer_flip_y"))
        glFramebufferParameteri(GL_FRAMEBUFFER, GL_FRAMEBUFFER_FLIP_Y_MESA, GL_TRUE);

    // Bindings doesn't cover textures, so this binding is saved and restored by hand.
    GLint texture = 0;
    glGetIntegerv(GL_TEXTURE_BINDING_2D, &texture);
    glGenTextures(1, &colors);
    glBindTexture(GL_TEXTURE_2D, colors);
    glTexImage2D(GL_TEXTURE_2D, 0, hasAlpha ? GL_RGBA8 : GL_RGB8, width, height, 0, GL_BGRA, GL_UNSIGNED_BYTE, nullptr);
    glBindTexture(GL_TEXTURE_2D, static_cast<GLuint>(texture));
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colors, 0);
    // The framebuffer bindings are also restored on this way out, and depths stays 0, which
    // Release skips.
    if (content == Content::Colors) return;

    GLint buffer = 0;
    glGetIntegerv(GL_RENDERBUFFER_BINDING, &buffer);
    glGenRenderbuffers(1, &depths);
    glBindRenderbuffer(GL_RENDERBUFFER, depths);
    // Depth and stencil can only be blitted between equal formats. If they differ, the blit fails
    // and Take keeps no copy.
    glRenderbufferStorage(GL_RENDERBUFFER, hasStencil ? GL_DEPTH24_STENCIL8 : GL_DEPTH_COMPONENT24, width, height);
    glBindRenderbuffer(GL_RENDERBUFFER, static_cast<GLuint>(buffer));
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, hasStencil ? GL_DEPTH_STENCIL_ATTACHMENT : GL_DEPTH_ATTACHMENT,
                              GL_RENDERBUFFER, depths);
}

bool WindowCopy::Copy(Way way) const {
    const Bindings before;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, way == Way::IntoWindow ? frame : 0);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, way == Way::IntoWindow ? 0 : frame);
    GLbitfield parts = GL_COLOR_BUFFER_BIT;
    if (content == Content::ColorsAndDepths) parts |= GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    // Otherwise an error left by earlier drawing would count as a failed copy.
    glGetError(); // forgets older errors
    // Depth and stencil allow no filter other than GL_NEAREST.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, parts, GL_NEAREST);
    return glGetError() == GL_NO_ERROR;
}

void WindowCopy::Take() {
    isTaken = Copy(Way::FromWindow);
}

bool WindowCopy::PutBack() const {
    return isTaken && Copy(Way::IntoWindow);
}

}
