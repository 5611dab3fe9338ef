/*
 * Sets up a framebuffer that draws into a texture, and for smooth edges a second one with several
 * samples a pixel. Drawing then goes to the second, and Finish has to bring it into the texture
 * before that is shown.
 */
#include "engine/draw/RenderTarget.h"

#include "engine/draw/Device.h"

#include <GLES3/gl3.h>

RenderTarget::RenderTarget(glm::ivec2 size, Edges edges) : result(size, Texture::Format::Colors) {
    GLint drawnInto = 0; // it may be needed first while another is drawn
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnInto);
    glGenFramebuffers(1, &resultFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, resultFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, result.id, 0);
    Clear();
    // Equal names mean plain edges; Finish and the destructor rely on this.
    frame = resultFrame;
    if (edges == Edges::Smooth) MakeSmooth();
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(drawnInto));
}

// It may be shown before it is drawn into.
void RenderTarget::Clear() {
    const bool isClipped = glIsEnabled(GL_SCISSOR_TEST);
    glDisable(GL_SCISSOR_TEST);
    Device::Clear({0, 0, 0, 0});
    if (isClipped) glEnable(GL_SCISSOR_TEST);
}

void RenderTarget::MakeSmooth() {
    // Each step below the highest quality halves the samples.
    const int samples = Device::samples >> (Device::highestQuality - Device::Quality());
    glGenRenderbuffers(1, &colors);
    glBindRenderbuffer(GL_RENDERBUFFER, colors);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, Size().x, Size().y);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
}

RenderTarget::~RenderTarget() {
    if (frame != resultFrame) glDeleteFramebuffers(1, &frame);
    glDeleteFramebuffers(1, &resultFrame);
    // With plain edges this is 0, which OpenGL ignores.
    glDeleteRenderbuffers(1, &colors);
}

// The blit merges the samples of each pixel into one. It is subject to the scissor test, which
// stays off afterwards, and resultFrame stays bound for drawing.
void RenderTarget::Finish() const {
    if (frame == resultFrame) return;
    const glm::ivec2 size = Size();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resultFrame);
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}
