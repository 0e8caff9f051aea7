#include "engine/draw/effect.h"

namespace engine {

namespace {

constexpr Color Nothing{0, 0, 0, 0};
constexpr Color One{1, 0, 0, 0};

constexpr Effect Effects[] = {
    {"plain", {}, ""},

    // As far as the factor is below 1, only light and shade of the picture remain, in the colour of the tint.
    {"tint",
     {{{"_Tint", {}}, {"_ColorFactor", One}}},
     "float light = dot(c.rgb, vec3(0.3, 0.59, 0.11));"
     "c.rgb = mix(_Tint.rgb * (0.35 * c.a + 0.65 * light), c.rgb, _ColorFactor.x);"},

    {"grey", {{{"_Grey", One}}}, "c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), _Grey.x);"},

    {"gradient", {{{"_Color", {}}, {"_Color2", {}}}}, "c *= mix(_Color2, _Color, place.y);"},

    // A slanting band of light, in which dark outlines stay dark; it is outside the picture at -1 and at 1.5.
    {"shine",
     {{{"_ShineLocation", {-1, 0, 0, 0}}, {"_ShineColor", {1, 1, 1, 0.55f}}, {"_ShineWidth", {0.16f, 0, 0, 0}}}},
     "float away = abs(place.x + 0.35 * (place.y - 0.5) - _ShineLocation.x) / _ShineWidth.x;"
     "float light = smoothstep(0.3, 0.6, max(c.r, max(c.g, c.b)));"
     "c.rgb = mix(c.rgb, _ShineColor.rgb * c.a, _ShineColor.a * light * (1.0 - smoothstep(0.5, 1.0, away)));"},

    // The second picture takes the place of the first by the offset's fourth number.
    {"cross-fade",
     {{{"_TexOffset", Nothing}}},
     "vec2 other = parts[0].xy + place * parts[0].zw;"
     "c = mix(Bounded(c, spot, parts[1]), Bounded(texture(second, other) * ink, other, parts[2]), _TexOffset.w);"},

    // Only its light is added, so that pictures drawn in red and in green stay apart in one target.
    {"silhouette", {{{"_Color", {}}}}, "c = vec4(_Color.rgb * c.a, 0.0);"},

    // Along one direction; drawn a second time across it, it blurs the whole picture. The step is a pixel's size.
    {"blur",
     {{{"_Radius", One}, {"_Step", Nothing}}},
     "c = vec4(0.0); float all = 0.0;"
     "for (int i = -6; i <= 6; ++i) {"
     "  float weight = exp(-float(i * i) / 12.0);"
     "  c += Picture(spot + float(i) * _Radius.x * _Step.xy) * weight; all += weight;"
     "}"
     "c *= ink / all;"},

    // A glow in the shape of two silhouettes, from the red one to the green one.
    {"reveal",
     {{{"_Fade", Nothing}, {"_Glow", {}}}},
     "float cover = mix(c.r, c.g, _Fade.x) * _Glow.a; c = vec4(_Glow.rgb * cover, cover);"},
};

}  // namespace

const Effect& Effect::Plain() { return Effects[0]; }

const Effect* Effect::Find(std::string_view name) {
  for (const Effect& effect : Effects)
    if (effect.name == name) return &effect;
  return nullptr;
}

int Effect::IndexOf(std::string_view value) const {
  for (int i = 0; i < MostValues; ++i)
    if (!values[size_t(i)].name.empty() && values[size_t(i)].name == value) return i;
  return -1;
}

}  // namespace engine
