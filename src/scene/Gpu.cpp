/*
 * Draws lists of textured quads with OpenGL ES 2, into the window or into a texture, and manages
 * the textures themselves. submit() uploads all quads of a list at once, then goes through its
 * calls in order and sets program, textures, blending, clip and vertex offset for each. Programs,
 * buffers and the framebuffer live in one Device, made when it is first needed. Without a current
 * context the gpu functions do nothing and give 0 or empty pixels, so each of them asks isReady()
 * before it touches GL.
 */
#include "scene/Gpu.h"

#include <GLES2/gl2.h>
#include <SDL_video.h>

#include <cmath>
#include <cstddef>
#include <cstring>
#include <limits>
#include <utility>

#include "core/Log.h"
#include "scene/Renderer.h"

namespace {

// Shared by all programs: `place` maps design points to the screen.
constexpr const char* vertexProgram = R"(
attribute vec2 position;
attribute vec2 texturePoint;
attribute vec4 tint;
attribute vec2 options;
uniform vec4 place;
varying vec2 at;
varying vec4 color;
varying vec2 unitAndGrey;
#ifdef FADES
varying vec2 spot;
#endif
void main() {
#ifdef FADES
    spot = position;
#endif
    gl_Position = vec4(position * place.xy + place.zw, 0.0, 1.0);
    at = texturePoint;
    color = tint;
    unitAndGrey = options;
}
)";

// A fragment program is this, one pixelOfPicture() and fragmentEnd, in that order. The line break
// at its start ends a "#define FADES" put before it; vertexProgram begins with one for the same
// reason.
constexpr const char* fragmentStart = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec2 at;
varying vec4 color;
varying vec2 unitAndGrey;
uniform sampler2D picture0, picture1, picture2, picture3;
)";

// `edge` and `clear` are the left, lower, right and upper edges of a clip.
constexpr const char* fragmentEnd = R"(
#ifdef FADES
varying vec2 spot;
uniform vec4 edge, clear;
float visiblePart() {
    vec4 way = vec4(spot - edge.xy, edge.zw - spot), width = max(abs(clear - edge), 0.01);
    vec4 part = clamp(way / width, 0.0, 1.0);
    return part.x * part.y * part.z * part.w;
}
#else
float visiblePart() { return 1.0; }
#endif
void main() {
    vec4 pixel = pixelOfPicture();
    float grey = dot(pixel.rgb, vec3(0.299, 0.587, 0.114));
    gl_FragColor = vec4(mix(pixel.rgb, vec3(grey), unitAndGrey.y), pixel.a) * color * visiblePart();
}
)";

constexpr const char* fromOnePicture = "vec4 pixelOfPicture() { return texture2D(picture0, at); }";

// GLES 2 need not let a fragment program choose a sampler by a computed index, hence the
// comparisons. The halves leave room for inexact interpolation: unit 2 fails the test with 1.5 and
// passes the one with 2.5.
constexpr const char* fromSeveralPictures = R"(
vec4 pixelOfPicture() {
    if (unitAndGrey.x < 0.5) return texture2D(picture0, at);
    if (unitAndGrey.x < 1.5) return texture2D(picture1, at);
    if (unitAndGrey.x < 2.5) return texture2D(picture2, at);
    return texture2D(picture3, at);
}
)";

// Fixed places, bound in link(), so that setAttributes() fits every program made there.
enum Attribute : GLuint { position, texturePoint, tint, options };

struct Device {
    Device();

    unsigned onePicture, severalPictures, fading;
    GLuint vertices = 0, indices = 0, target = 0;
};

// Draw lists name textures but not what is in them, so equal lists can show different pictures.
// This goes up when pixels are uploaded or drawn into a texture.
std::uint64_t changes = 0;

// Gives 0 on failure, after writing the compiler's message to the log; the shader is deleted then.
unsigned compile(GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char message[1024] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    writeLog(message);
    glDeleteShader(shader);
    return 0;
}

unsigned link(const std::string& vertexSource, const std::string& fragmentSource) {
    const GLuint vertex = compile(GL_VERTEX_SHADER, vertexSource);
    const GLuint fragment = compile(GL_FRAGMENT_SHADER, fragmentSource);
    if (!vertex || !fragment) return 0;
    const GLuint program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    // Places take effect only at linking, so they have to be bound before it.
    glBindAttribLocation(program, position, "position");
    glBindAttribLocation(program, texturePoint, "texturePoint");
    glBindAttribLocation(program, tint, "tint");
    glBindAttribLocation(program, options, "options");
    glLinkProgram(program);
    // This only marks them: they live on as long as the program they are attached to.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) return 0;
    // glUniform1i writes to the program in use. A picture that the program never reads has the
    // location -1, which GL ignores, so the program for one picture needs no case of its own.
    // There are four names, so texturesPerCall may not be larger.
    glUseProgram(program);
    const char* pictures[] = {"picture0", "picture1", "picture2", "picture3"};
    for (int unit = 0; unit < texturesPerCall; ++unit) {
        glUniform1i(glGetUniformLocation(program, pictures[unit]), unit);
    }
    return program;
}

std::string joined(std::initializer_list<const char*> parts) {
    std::string source;
    for (const char* part : parts) source += part;
    return source;
}

Device::Device()
    : onePicture(link(vertexProgram, joined({fragmentStart, fromOnePicture, fragmentEnd}))),
      severalPictures(link(vertexProgram, joined({fragmentStart, fromSeveralPictures, fragmentEnd}))),
      fading(link(joined({"#define FADES", vertexProgram}),
                  joined({"#define FADES", fragmentStart, fromSeveralPictures, fragmentEnd}))) {
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
    glGenFramebuffers(1, &target);
    std::vector<std::uint16_t> order;
    order.reserve(gpu::quadsPerCall * 6);
    // Two triangles for each quad, sharing the side between corners 1 and 2: the second quad gets
    // 4, 5, 6, 6, 5, 7. Indices have 16 bits, so quadsPerCall may be 16384 at most.
    for (std::uint32_t first = 0; first < gpu::quadsPerCall * 4; first += 4) {
        for (const std::uint32_t corner : {0, 1, 2, 2, 1, 3})
            order.push_back(static_cast<std::uint16_t>(first + corner));
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(order.size() * sizeof order[0]), order.data(),
                 GL_STATIC_DRAW);
}

// The first call needs a current context, as it compiles the programs.
Device& device() {
    static Device made;
    return made;
}

// Colours are taken as already multiplied by their alpha. That is why Normal and Additive share a
// formula: a source with alpha 0 leaves all of what is below and adds to it. InsideOfBelow
// replaces what is below by the source times the alpha found there, so nothing stays where that
// was 0.
void setBlend(Blend blend) {
    switch (blend) {
        case Blend::Normal:
        case Blend::Additive: return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        case Blend::Multiply: return glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
        case Blend::Replace: return glBlendFunc(GL_ONE, GL_ZERO);
        case Blend::InsideOfBelow: return glBlendFunc(GL_DST_ALPHA, GL_ZERO);
    }
}

// GLES 2 cannot add a base to the indices. Moving the start of the attributes instead lets each
// call use the same indices from 0 on.
void setAttributes(std::uint32_t firstQuad) {
    const auto attribute = [&](GLuint index, int count, GLenum type, bool isPart, std::size_t offset) {
        const std::size_t from = firstQuad * sizeof(Quad) + offset;
        glVertexAttribPointer(index, count, type, isPart, sizeof(Vertex), reinterpret_cast<const void*>(from));
        glEnableVertexAttribArray(index);
    };
    attribute(position, 2, GL_FLOAT, false, offsetof(Vertex, x));
    attribute(texturePoint, 2, GL_FLOAT, false, offsetof(Vertex, u));
    attribute(tint, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    attribute(options, 2, GL_UNSIGNED_BYTE, false, offsetof(Vertex, unit));
}

void setClip(const Rect& clip, const gpu::Viewport& view, bool upsideDown) {
    const float scaleX = static_cast<float>(view.width) / view.points.width;
    const float scaleY = static_cast<float>(view.height) / view.points.height;
    const auto pixel = [](float value) { return static_cast<int>(std::lround(value)); };
    // Edges are rounded, not widths, so that clips side by side share an edge: at scale 1.5 the
    // points 1 to 2 become pixels 2 to 3, and a clip from point 2 starts at pixel 3.
    const int left = pixel(clip.x * scaleX), right = pixel(clip.right() * scaleX);
    // Upside down, the upper edge becomes the lower one: in a view 100 points high, 10 to 30 turns
    // into 70 to 90.
    const int low = pixel((upsideDown ? view.points.height - clip.top() : clip.y) * scaleY);
    const int high = pixel((upsideDown ? view.points.height - clip.y : clip.top()) * scaleY);
    glScissor(view.x + left, view.y + low, right - left, high - low);
}

// Visibility rises evenly from 0 at `edge` to 1 at `clear`: with 0 and 20 on the left, a point at
// 5 shows a quarter. Where both are equal, the least width of 0.01 in the program makes a hard
// edge and avoids a division by zero. The program has to be in use.
void setFade(GLuint program, const Clip& clip) {
    const auto set = [&](const char* name, const Rect& box) {
        glUniform4f(glGetUniformLocation(program, name), box.x, box.y, box.right(), box.top());
    };
    set("edge", clip.edge);
    set("clear", clip.clear);
}

// Textures hold their rows from the top, so pictures are drawn into them upside down.
void submit(const DrawList& list, const gpu::Viewport& view, bool upsideDown) {
    Device& gl = device();
    glViewport(view.x, view.y, view.width, view.height);
    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, gl.indices);
    glBindBuffer(GL_ARRAY_BUFFER, gl.vertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(list.quads.size() * sizeof(Quad)), list.quads.data(),
                 GL_STREAM_DRAW);
    GLuint used = 0;
    for (const DrawCall& call : list.calls) {
        // A call's own shader goes before the fading program, so such a call is cut at the clip's
        // box without a soft edge. The fading program reads several pictures and so serves a
        // single one as well.
        const GLuint program = call.shader              ? call.shader
                               : call.clip.fades()      ? gl.fading
                               : call.textureCount == 1 ? gl.onePicture
                                                        : gl.severalPictures;
        // `used` starts at 0, so `place` is set anew in each submit, whose view may differ from
        // the last one.
        if (std::exchange(used, program) != program) {
            const float turned = upsideDown ? -1.0f : 1.0f;
            glUseProgram(program);
            // Maps the design area to -1 to 1: x from 0 to the width becomes -1 to 1. Upside down,
            // y = 0 goes to 1 and the top to -1, where the first row of a texture lies.
            glUniform4f(glGetUniformLocation(program, "place"), 2 / view.points.width, turned * 2 / view.points.height,
                        -1, -turned);
        }
        for (int unit = 0; unit < call.textureCount; ++unit) {
            glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
            glBindTexture(GL_TEXTURE_2D, call.textures[static_cast<std::size_t>(unit)]);
        }
        setBlend(call.blend);
        setClip(call.clip.box, view, upsideDown);
        if (program == gl.fading) setFade(program, call.clip);
        setAttributes(call.firstQuad);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.quadCount * 6), GL_UNSIGNED_SHORT, nullptr);
    }
    // glClear obeys the scissor box too; left on, the next clear would reach only the last clip.
    glDisable(GL_SCISSOR_TEST);
    // createTexture and fillTexture bind to whatever unit is active, so unit 0 is restored for
    // them.
    glActiveTexture(GL_TEXTURE0);
}

// One framebuffer serves all textures in turn, and 0 leads back to the window. Whoever binds a
// texture has to bind 0 afterwards, or later drawing lands in it.
void bindTarget(unsigned texture) {
    glBindFramebuffer(GL_FRAMEBUFFER, texture ? device().target : 0);
    if (texture) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

}  // namespace

void DrawList::clear() {
    quads.clear();
    calls.clear();
}

bool DrawList::operator==(const DrawList& other) const {
    // The sizes are compared first because memcmp takes one length for both. It compares bytes, so
    // 0 and -0 count as different.
    return quads.size() == other.quads.size() && calls == other.calls &&
           (quads.empty() || std::memcmp(quads.data(), other.quads.data(), quads.size() * sizeof(Quad)) == 0);
}

bool gpu::isReady() { return SDL_GL_GetCurrentContext() != nullptr; }

int gpu::largestTexture() {
    // Without a context there is no limit to obey.
    GLint side = std::numeric_limits<GLint>::max();
    if (isReady()) glGetIntegerv(GL_MAX_TEXTURE_SIZE, &side);
    return side;
}

std::uint64_t gpu::textureChanges() { return changes; }

unsigned gpu::createTexture(int width, int height, const std::uint8_t* pixels) {
    if (!isReady()) return 0;
    // Without pixels the texture only gets its room, with undefined content; clearTexture makes it
    // transparent.
    if (pixels) ++changes;
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    // The default filter wants mipmaps, which are not made here, and GLES 2 samples sides that are
    // no powers of two only with clamped edges. Without these settings such textures would come
    // out black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

void gpu::fillTexture(unsigned texture, int x, int y, int width, int height, const std::uint8_t* pixels) {
    if (!isReady()) return;
    ++changes;
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void gpu::clearTexture(unsigned texture) {
    if (!isReady()) return;
    bindTarget(texture);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    bindTarget(0);
}

void gpu::deleteTexture(unsigned texture) {
    // The window may be gone already, and all textures with it.
    if (isReady()) glDeleteTextures(1, &texture);
}

std::vector<std::uint8_t> gpu::readTexture(unsigned texture, int width, int height) {
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * height * 4);
    if (!isReady()) return pixels;
    bindTarget(texture);
    // Rows come in the order in which the texture holds them, from the top, so nothing has to be
    // turned.
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    bindTarget(0);
    return pixels;
}

// The sources have to use the names of the built-in programs for attributes, pictures and `place`,
// since link() and submit() set them by name. A result of 0 in a draw call selects a built-in
// program.
unsigned gpu::compileShader(const std::string& vertexSource, const std::string& fragmentSource) {
    return isReady() ? link(vertexSource, fragmentSource) : 0;
}

void gpu::drawToWindow(const DrawList& list, const Viewport& viewport) {
    if (!isReady()) return;
    // The viewport does not limit a clear, so bars beside the design area turn black as well.
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    submit(list, viewport, false);
    glFlush();
}

// Draws over what the texture already holds; a fresh one has to be cleared first. The list must
// not read from the texture it is drawn into, as GL leaves the result undefined.
void gpu::drawToTexture(const DrawList& list, unsigned texture, const Viewport& viewport) {
    if (!isReady()) return;
    ++changes;
    bindTarget(texture);
    submit(list, viewport, true);
    bindTarget(0);
}
