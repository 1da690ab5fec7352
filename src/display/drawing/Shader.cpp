/*
 * Builds a program for a fixed number of masks and fills in its uniforms from a lens, a view and
 * the size of the tile texture. Building needs a current context. `lookThrough` must be called
 * again whenever one of those three changes, as the program keeps the old numbers until then.
 */
#include "display/drawing/Shader.h"

#include <GLES2/gl2.h>
#include <algorithm>

#include <stdexcept>
#include <string>

#include "display/drawing/TileCache.h"
#include "display/drawing/Viewport.h"

namespace marovell {

// The third number of the product becomes w, so the graphics card does the division of the
// perspective and also bends `onPage` and `color` to fit it.
static const char* const cornerSource = R"(
attribute vec2 place;
attribute vec2 page;
attribute vec4 ink;
uniform mat3 toScreen;
uniform vec2 pageStep;
varying vec2 onPage;
varying vec4 color;

void main() {
    vec3 onScreen = toScreen * vec3(place, 1.0);
    gl_Position = vec4(onScreen.xy, 0.0, onScreen.z);
    onPage = page * pageStep;
    color = ink;
}
)";

// In `edges`, xy is half the size of a mask and zw the width of its soft edge. With a half of 100
// and a softness of 2, a pixel 99 from the middle counts fully, one at 100 by half, one at 101 not
// at all. All four channels are multiplied, since colours already contain their alpha.
static const char* const pixelSource = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D picture;
varying vec2 onPage;
varying vec4 color;

#if MASKS > 0
uniform mat3 toClip[MASKS];
uniform vec4 edges[MASKS];
uniform float saturation;

vec4 withEffects(vec4 pixel) {
    for (int i = 0; i < MASKS; ++i) {
        vec3 inClip = toClip[i] * vec3(gl_FragCoord.xy, 1.0);
        vec2 seen = clamp((edges[i].xy - abs(inClip.xy / inClip.z)) / edges[i].zw + 0.5, 0.0, 1.0);
        seen = min(seen, 2.0 * edges[i].xy / edges[i].zw);  // a gap narrower than its soft edges
        pixel *= seen.x * seen.y;
    }
    float grey = dot(pixel.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(mix(vec3(grey), pixel.rgb, saturation), pixel.a);
}
#else
#define withEffects(pixel) (pixel)
#endif

void main() {
    gl_FragColor = withEffects(texture2D(picture, onPage) * color);
}
)";

// Errors in a source show when the program is linked, where the constructor throws.
static void compile(GLuint program, GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    glDeleteShader(shader);  // once the program lets go of it
}

Shader::Shader(std::size_t masks) : m_name(glCreateProgram()), m_masks(int(masks)) {
    compile(m_name, GL_VERTEX_SHADER, cornerSource);
    compile(m_name, GL_FRAGMENT_SHADER, "#define MASKS " + std::to_string(masks) + pixelSource);
    // Places count only from the next linking on, so they are bound before it. All programs share
    // them, which lets one set of vertex pointers serve every shader.
    glBindAttribLocation(m_name, place, "place");
    glBindAttribLocation(m_name, page, "page");
    glBindAttribLocation(m_name, ink, "ink");
    glLinkProgram(m_name);
    GLint linked = 0;
    glGetProgramiv(m_name, GL_LINK_STATUS, &linked);
    if (!linked) {
        std::string reason(1000, '\0');
        GLsizei length = 0;
        glGetProgramInfoLog(m_name, GLsizei(reason.size()), &length, reason.data());
        throw std::runtime_error("the graphics card does not take a shader: " + reason.substr(0, std::size_t(length)));
    }
    m_toScreen = glGetUniformLocation(m_name, "toScreen");
    m_step = glGetUniformLocation(m_name, "pageStep");
    m_toClip = glGetUniformLocation(m_name, "toClip");
    m_edges = glGetUniformLocation(m_name, "edges");
    m_saturation = glGetUniformLocation(m_name, "saturation");
}

static std::array<float, 9> asFloats(const Projection& projection) {
    std::array<float, 9> floats;
    std::transform(projection.m.begin(), projection.m.end(), floats.begin(), [](double value) { return float(value); });
    return floats;
}

void Shader::lookThrough(const Lens& lens, const Viewport& view, const TileCache& tiles) const {
    glUseProgram(m_name);
    const double unit = 2 * view.density;
    // Leads from stage units to -1 to 1, with y turned upwards. At density 2 and a width of 800
    // pixels, x = 400 gives 400 * 4 / 800 - 1 = 1.
    const Projection screen(Matrix{unit / view.stage.width, 0, 0, -unit / view.stage.height, -1, 1});
    glUniformMatrix3fv(m_toScreen, 1, false, asFloats(screen * lens.toStage).data());
    glUniform2f(m_step, 1 / float(Patch::steps * tiles.width()), 1 / float(Patch::steps * tiles.height()));
    if (m_masks == 0) return;

    // The graphics card counts pixels from the lower left corner of the window.
    const double size = 1 / view.density;
    // The way back from a window pixel: with a window 600 high, the stage at y = 100 and density
    // 2, pixel row 300 lies at (600 - 100 - 300) / 2 = 100.
    const Projection toStage(
        Matrix{size, 0, 0, -size, -view.stage.x * size, (view.windowHeight - view.stage.y) * size});
    std::array<std::array<float, 9>, Lens::mostMasks> toClip;
    std::array<std::array<float, 4>, Lens::mostMasks> edges;
    for (std::size_t i = 0; i < Lens::mostMasks; ++i) {
        const Lens::Mask& mask = lens.masks[i];
        // A mask that isn't used sends every pixel to its own middle.
        toClip[i] = asFloats(i < lens.maskCount ? mask.fromStage * toStage : Projection(Matrix{0, 0, 0, 0, 0, 0}));
        edges[i] = {float(mask.half.x), float(mask.half.y), float(mask.softness.x), float(mask.softness.y)};
    }
    glUniformMatrix3fv(m_toClip, m_masks, false, toClip[0].data());
    glUniform4fv(m_edges, m_masks, edges[0].data());
    glUniform1f(m_saturation, float(lens.saturation));
}

}  // namespace marovell
