#include "engine/draw/RenderTarget.h"

#include "engine/draw/Device.h"

#include <GLES3/gl3.h>

namespace {

GLuint MakeStorage(GLenum format, glm::ivec2 size) {
    GLuint storage = 0;
    glGenRenderbuffers(1, &storage);
    glBindRenderbuffer(GL_RENDERBUFFER, storage);
    const int samples = Device::samples >> (Device::highestQuality - Device::Quality());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    return storage;
}

}

RenderTarget::RenderTarget(glm::ivec2 size, Edges edges) : result(size, Texture::Format::Colors) {
    GLint drawnInto = 0; // it may be needed first while another is drawn
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnInto);
    glGenFramebuffers(1, &resultFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, resultFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, result.id, 0);
    frame = resultFrame;
    if (edges == Edges::Smooth) MakeSmooth();
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(drawnInto));
}

void RenderTarget::MakeSmooth() {
    colors = MakeStorage(GL_RGBA8, Size());
    depth = MakeStorage(GL_DEPTH_COMPONENT24, Size());
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

RenderTarget::~RenderTarget() {
    if (frame != resultFrame) glDeleteFramebuffers(1, &frame);
    glDeleteFramebuffers(1, &resultFrame);
    glDeleteRenderbuffers(1, &depth);
    glDeleteRenderbuffers(1, &colors);
}

void RenderTarget::Finish() const {
    if (frame == resultFrame) return;
    const glm::ivec2 size = Size();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resultFrame);
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}
