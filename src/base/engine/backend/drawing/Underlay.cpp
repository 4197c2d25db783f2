#include "base/engine/backend/drawing/Underlay.h"

#include <GL/gl.h>
#include <GL/glext.h>
#include <OgreRenderTarget.h>
#include <algorithm>

namespace tolvex {

namespace {

// Restores the OpenGL bindings afterwards, because the library caches them.
class Bindings {
public:
    Bindings() {
        glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &read);
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawn);
        glGetIntegerv(GL_RENDERBUFFER_BINDING, &buffer);
        if (cuts) glDisable(GL_SCISSOR_TEST);
    }
    ~Bindings() {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<GLuint>(read));
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<GLuint>(drawn));
        glBindRenderbuffer(GL_RENDERBUFFER, static_cast<GLuint>(buffer));
        if (cuts) glEnable(GL_SCISSOR_TEST);
    }
    Bindings(const Bindings&) = delete;
    Bindings& operator=(const Bindings&) = delete;

private:
    GLint read = 0;
    GLint drawn = 0;
    GLint buffer = 0;
    bool cuts = glIsEnabled(GL_SCISSOR_TEST) == GL_TRUE;
};

}

Underlay::~Underlay() {
    if (frame) glDeleteFramebuffers(1, &frame);
    if (pixels) glDeleteRenderbuffers(1, &pixels);
}

void Underlay::Resize(int newWidth, int newHeight) {
    if (width == newWidth && height == newHeight) return;
    width = newWidth;
    height = newHeight;
    Forget();
    const Bindings before;
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenRenderbuffers(1, &pixels);
    }
    glBindRenderbuffer(GL_RENDERBUFFER, pixels);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
}

void Underlay::Copy(Way way) const {
    const Bindings before;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, way == Way::Into ? frame : 0);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, way == Way::Into ? 0 : frame);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

std::size_t Underlay::Begin(std::span<View* const> views, const Ogre::RenderTarget& screen) {
    Resize(static_cast<int>(screen.getWidth()), static_cast<int>(screen.getHeight()));
    const auto isSame = [](const Fingerprint& was, const View* view) { return was == view->content.State(); };
    if (shown.size() > views.size() || !std::ranges::equal(shown, views.first(shown.size()), isSame)) Forget();
    resting.clear();
    for (const View* view : views) {
        if (view->showsObjects || !view->content.IsAtRest()) break;
        resting.push_back(view->content.State());
    }
    if (!shown.empty()) Copy(Way::Into);
    return shown.size();
}

void Underlay::Continue(std::size_t drawn) {
    if (drawn != resting.size() || drawn <= shown.size()) return;
    Copy(Way::From);
    shown = resting;
}

}
