/*
 * Builds an OpenGL program around an effect's piece of shader code and sets its uniforms before
 * drawing. The constructor joins the shared code, a function that reads the right picture, names
 * for the effect's values and a main around the effect. There is a separate variant for marking
 * masks. Use must run before each draw that needs this program, since it also makes it the current
 * one.
 */
#include "engine/draw/program.h"

#include <epoxy/gl.h>
#include <fmt/format.h>

#include <numeric>
#include <stdexcept>
#include <string>

#include "engine/draw/window.h"

namespace engine {

namespace {

// The uniform pixel is 2 / size, so pixels become OpenGL's -1 to 1: at width 1920, 960 * 2 / 1920
// - 1 is 0, the middle.
constexpr const char* VertexCode = R"(
uniform vec2 pixel;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 spotIn;
layout(location = 2) in vec2 placeIn;
layout(location = 3) in vec4 inkIn;
layout(location = 4) in int pictureIn;
out highp vec2 spot;
out highp vec2 place;
out lowp vec4 ink;
flat out int picture;
void main() {
  spot = spotIn;
  place = placeIn;
  ink = inkIn;
  picture = pictureIn;
  gl_Position = vec4(position * pixel - 1.0, 0.0, 1.0);
})";

constexpr const char* FragmentCode = R"(
precision highp float;
uniform sampler2D second;
uniform vec4 values[3];
uniform vec4 parts[3];
in highp vec2 spot;
in highp vec2 place;
in lowp vec4 ink;
flat in int picture;
out vec4 shown;
vec4 Bounded(vec4 c, vec2 at, vec4 ends) {
  return all(greaterThanEqual(at, ends.xy)) && all(lessThanEqual(at, ends.zw)) ? c : vec4(0.0);
}
)";

/// The function that reads the picture of the triangle being drawn. A card draws several triangles at once, whose
/// pictures differ, so it must not take them by their number. The processor can; of a switch it would run every case.
std::string PictureCode() {
  std::string code = fmt::format("uniform sampler2D pictures[{}];\nvec4 Picture(vec2 at) {{\n", Program::Pictures);
  if (!Window::Get().HasGraphicsCard()) return code + "  return texture(pictures[picture], at);\n}\n";
  code += "  switch (picture) {\n";
  // Picture 0 is left to the default, so every number leads to a return.
  for (int i = 1; i < Program::Pictures; ++i)
    code += fmt::format("    case {0}: return texture(pictures[{0}], at);\n", i);
  return code + "    default: return texture(pictures[0], at);\n  }\n}\n";
}

unsigned Compile(GLenum kind, const std::string& code, const Effect& effect) {
  GLuint shader = glCreateShader(kind);
  // The version text has no line break of its own, so the code after it must begin with one, as
  // both shared texts do. Version 3.00 lets only constants index an array of samplers; the direct
  // way of PictureCode needs the later one.
  const char* texts[] = {Window::Get().HasGraphicsCard() ? "#version 300 es" : "#version 320 es", code.c_str()};
  glShaderSource(shader, 2, texts, nullptr);
  glCompileShader(shader);
  GLint done = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
  if (!done) {
    char message[1000];
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(fmt::format("the effect \"{}\" does not compile: {}", effect.name, message));
  }
  return shader;
}

}  // namespace

Program::Program(const Effect& effect, bool marking) : effect(effect), marking(marking) {
  std::string fragment = FragmentCode + PictureCode();
  // A value named glow in place 1 becomes "#define glow values[1]". These lines come after the
  // shared code, which they therefore cannot alter, and before main, which uses them.
  for (int i = 0; i < Effect::MostValues; ++i)
    if (std::string_view name = effect.values[size_t(i)].name; !name.empty())
      fragment += fmt::format("#define {} values[{}]\n", name, i);
  // The effect's code finds the inked colour in c and changes it there. When marking, pixels under
  // half alpha are discarded, so they leave the stencil as it was.
  fragment += fmt::format("void main() {{\n  vec4 c = Picture(spot) * ink;\n  {}\n  {}\n  shown = c;\n}}", effect.code,
                          marking ? "if (c.a < 0.5) discard;" : "");
  id = glCreateProgram();
  for (GLuint shader : {Compile(GL_VERTEX_SHADER, VertexCode, effect), Compile(GL_FRAGMENT_SHADER, fragment, effect)}) {
    glAttachShader(id, shader);
    // An attached shader is only flagged here and lives as long as the program holds it.
    glDeleteShader(shader);
  }
  glLinkProgram(id);
  // glUniform calls act on the current program, so it must be in use before the units are set.
  glUseProgram(id);
  std::array<GLint, Pictures> units;
  // Picture i reads unit i and second the unit after them, the same order in which Plotter binds
  // textures.
  std::iota(units.begin(), units.end(), 0);
  glUniform1iv(glGetUniformLocation(id, "pictures"), Pictures, units.data());
  glUniform1i(glGetUniformLocation(id, "second"), Pictures);
  pixel = glGetUniformLocation(id, "pixel");
  valuesAt = glGetUniformLocation(id, "values");
  partsAt = glGetUniformLocation(id, "parts");
}

Program::~Program() {
  // A program may outlive the window or its graphics, and then there is no context left to delete
  // it in.
  if (Window::Exists() && Window::Get().HasGraphics()) glDeleteProgram(id);
}

void Program::Use(Vec2 size, const std::array<Color, Effect::MostValues>& values, const std::array<Color, 3>& parts) {
  glUseProgram(id);
  glUniform2f(pixel, 2 / size.x, 2 / size.y);
  // The place is -1 when the effect does not use the values and the compiler dropped them. The
  // upload reads on from the first r, so the colours must lie as four floats each without gaps.
  if (valuesAt >= 0) glUniform4fv(valuesAt, Effect::MostValues, &values[0].r);
  if (partsAt >= 0) glUniform4fv(partsAt, 3, &parts[0].r);
}

}  // namespace engine
