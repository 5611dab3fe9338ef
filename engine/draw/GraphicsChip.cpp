/*
 * Asks the OpenGL driver about itself and tries out whether it can draw into a format. All of it
 * needs a current context.
 */
#include "engine/draw/GraphicsChip.h"

#include <GLES3/gl3.h>

namespace {

std::string Text(GLenum what) {
    const GLubyte* text = glGetString(what);
    // glGetString gives null on an error, and a string can't be made from that.
    return text ? reinterpret_cast<const char*>(text) : "";
}

}

std::string GraphicsChip::Vendor() {
    return Text(GL_VENDOR);
}
std::string GraphicsChip::Name() {
    return Text(GL_RENDERER);
}
std::string GraphicsChip::Interface() {
    return Text(GL_VERSION);
}

bool GraphicsChip::CanDrawInto(Texture::Format format) {
    GLint drawnInto = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnInto);
    GLuint pixels = 0;
    GLuint frame = 0;
    glGenRenderbuffers(1, &pixels);
    glBindRenderbuffer(GL_RENDERBUFFER, pixels);
    // One pixel is enough, as the driver judges the format and not the size.
    glRenderbufferStorage(GL_RENDERBUFFER, format == Texture::Format::Colors ? GL_RGBA8 : GL_R8, 1, 1);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
    const bool isComplete = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    // Back to the target from before, so that asking in the middle of a frame doesn't divert what
    // is drawn next.
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(drawnInto));
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &pixels);
    return isComplete;
}
