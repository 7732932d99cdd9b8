#include "engine/render/gl/GlProgram.h"

// Software renderers shade every pixel on the processor: light is reckoned per corner, a pixel costs one texture
// look-up and a few multiplications.

const char* const ShaderTexts::meshVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in vec3 uScale; // picks the scale that stretches u
layout(location = 5) in vec3 vScale;
layout(location = 6) in vec3 outward; // smooth over hard edges
layout(location = 7) in vec4 rowX; // from the object to the world
layout(location = 8) in vec4 rowY;
layout(location = 9) in vec4 rowZ;
layout(location = 10) in vec4 tint;
layout(location = 11) in vec4 tiling; // and offset
layout(location = 12) in vec4 scale; // w: 1 when the texture fits the faces
layout(location = 13) in vec4 around; // light here; w: how much of the sun
layout(location = 14) in vec4 glow; // w: shine

uniform mat4 toClip;
uniform vec4 eye;
uniform vec4 sunWay, sunColor;
uniform vec4 above, below;
uniform vec4 skyColor, horizonColor;
uniform vec4 outline; // x: width in metres at 1 m
uniform vec4 fogRange; // start, 1 / length

out vec2 place;
out vec4 shade;
out vec4 extra; // rim, height in the world, fog

void main()
{
    vec4 local = vec4(position, 1);
    vec3 world = vec3(dot(rowX, local), dot(rowY, local), dot(rowZ, local));
    vec3 flatScale = max(abs(scale.xyz), vec3(1e-4));
    vec3 leaned = normal / (flatScale * flatScale);
    vec3 facing = normalize(vec3(dot(rowX.xyz, leaned), dot(rowY.xyz, leaned), dot(rowZ.xyz, leaned)));
    vec3 toEye = eye.xyz - world;
    float away = length(toEye);
    vec3 look = toEye / max(away, 1e-4);
#ifdef OUTLINE
    vec3 out3 = outward / flatScale;
    vec3 outWorld = normalize(vec3(dot(rowX.xyz, out3), dot(rowY.xyz, out3), dot(rowZ.xyz, out3)));
    world += outWorld * outline.x * clamp(away, 0.5, 12.0);
#endif
    gl_Position = toClip * vec4(world, 1);
    vec2 stretch = scale.w > 0.5 ? vec2(1) : vec2(
        dot(uScale, flatScale) + (uScale.x + uScale.y + uScale.z < 0.5 ? 1.0 : 0.0),
        dot(vScale, flatScale) + (vScale.x + vScale.y + vScale.z < 0.5 ? 1.0 : 0.0));
    place = uv * stretch * tiling.xy + tiling.zw;
    float rim = 1.0 - abs(dot(facing, look));
    vec4 base = color * tint;
#ifdef LIT
    vec3 light = mix(below.rgb, above.rgb, facing.y * 0.5 + 0.5) * around.rgb
        + sunColor.rgb * (max(dot(facing, -sunWay.xyz), 0.0) * around.w);
    vec3 mirrored = reflect(-look, facing);
    float polish = glow.w * (0.25 + 0.75 * rim * rim * rim);
    vec3 seen = mix(horizonColor.rgb, skyColor.rgb, clamp(mirrored.y, 0.0, 1.0)) * (0.4 + 0.6 * around.w);
    float spark = pow(max(dot(mirrored, -sunWay.xyz), 0.0), 24.0) * glow.w * around.w;
    base.rgb = base.rgb * light * (1.0 - 0.6 * polish) + seen * polish * 0.6 + sunColor.rgb * spark * 0.7 + glow.rgb;
#else
    base.rgb += glow.rgb;
#endif
    shade = base;
    extra = vec4(rim, world.y, clamp((away - fogRange.x) * fogRange.y, 0.0, 1.0), world.x + world.z);
}
)";

const char* const ShaderTexts::bakedVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color; // half of it: light can be brighter than white
uniform mat4 toClip;
uniform vec4 eye;
uniform vec4 fogRange;
out vec2 place;
out vec4 shade;
out vec4 extra;

void main()
{
    gl_Position = toClip * vec4(position, 1);
    place = uv;
    shade = vec4(color.rgb * 2.0, color.a);
    extra = vec4(0, position.y, clamp((length(eye.xyz - position) - fogRange.x) * fogRange.y, 0.0, 1.0), 0);
}
)";

const char* const ShaderTexts::meshFragment = R"(
in vec2 place;
in vec4 shade;
in vec4 extra;
out vec4 result;
uniform sampler2D map;
uniform vec4 fogColor;
uniform float time;
uniform vec4 valueA, valueB;
#ifdef FROZEN
uniform sampler2D ice;
#endif

void main()
{
#if defined(OUTLINE)
    result = valueA;
    return;
#elif defined(FRESNEL)
    float glowing = extra.x * extra.x * (0.75 + 0.25 * valueA.x);
    result = vec4(shade.rgb * glowing, glowing);
    return;
#elif defined(WATER)
    vec4 a = texture(map, place + vec2(time * 0.03, time * 0.021));
    vec4 b = texture(map, place * 0.7 - vec2(time * 0.024, -time * 0.018));
    float wave = (a.r + b.r) * 0.5;
    vec4 color = vec4(shade.rgb * (0.6 + 0.8 * wave) + vec3(0.35) * smoothstep(0.62, 0.78, wave), shade.a);
    color.a = mix(color.a, 1.0, extra.x * extra.x * 0.7);
#else
    vec4 color = texture(map, place) * shade;
#endif
#ifdef CUTOUT
    if (color.a < 0.5)
        discard;
#endif
#ifdef HOLOGRAM
    float lines = 0.6 + 0.4 * sin((extra.y * valueB.x - time * 0.6) * 6.2831);
    float gray = dot(color.rgb, vec3(0.3, 0.6, 0.1));
    color = vec4(valueA.rgb * (0.35 + gray + extra.x * extra.x * 1.5) * lines, (0.35 + 0.6 * extra.x) * lines);
#endif
#ifdef FROZEN
    vec4 frost = texture(ice, place * 1.5);
    float rim = pow(extra.x, max(valueB.x, 0.2));
    color.rgb = mix(color.rgb, valueA.rgb * (0.55 + 0.6 * frost.r), 0.55 + 0.35 * rim);
    color.rgb += vec3(0.25) * rim;
#endif
#ifdef GRAYSCALE
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), valueB.x);
#endif
#ifdef ADDITIVE
    result = vec4(color.rgb * (1.0 - extra.z), color.a);
#else
    result = vec4(mix(color.rgb, fogColor.rgb, extra.z), color.a);
#endif
}
)";

const char* const ShaderTexts::skyVertex = R"(
uniform vec4 right, up, ahead; // of the camera, to the edges of the picture
out vec3 way;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
    gl_Position = vec4(corner, 1, 1);
    way = ahead.xyz + right.xyz * corner.x + up.xyz * corner.y;
}
)";

const char* const ShaderTexts::skyFragment = R"(
in vec3 way;
out vec4 result;
uniform sampler2D map; // clouds; green: stars
uniform vec4 skyColor, horizonColor, groundColor, sunWay, sunColor, weather; // clouds, stars
uniform float time;

void main()
{
    vec3 look = normalize(way);
    float height = look.y;
    vec3 color = height > 0.0 ? mix(horizonColor.rgb, skyColor.rgb, sqrt(height))
                              : mix(horizonColor.rgb, groundColor.rgb, min(-height * 8.0, 1.0));
    if (height > 0.0)
    {
        vec2 above = look.xz / (height + 0.18);
        vec2 cover = texture(map, above * 0.12 + vec2(time * 0.0015, 0)).rg;
        float fade = min(height * 5.0, 1.0);
        color += vec3(textureLod(map, above * 0.9, 0.0).g * weather.y * fade);
        color = mix(color, min(sunColor.rgb * 0.5 + horizonColor.rgb * 0.55, vec3(1)),
            smoothstep(1.0 - weather.x, 1.35 - weather.x, cover.r) * fade * 0.85);
        float sun = max(dot(look, -sunWay.xyz), 0.0);
        sun *= sun; sun *= sun; sun *= sun; sun *= sun; sun *= sun;
        float disc = sun * sun; disc *= disc; disc *= disc; disc *= disc; disc *= disc;
        color += sunColor.rgb * (sun * 0.15 + smoothstep(0.3, 0.5, disc));
    }
    result = vec4(color, 1);
}
)";

const char* const ShaderTexts::flatVertex = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 toClip;
uniform vec4 clip; // left, bottom, right, top
out vec2 place;
out vec4 shade;
#ifdef CLIPPED
out float gl_ClipDistance[4];
#endif

void main()
{
    gl_Position = toClip * vec4(position, 0, 1);
    place = uv;
    shade = color;
#ifdef CLIPPED
    gl_ClipDistance[0] = position.x - clip.x;
    gl_ClipDistance[1] = position.y - clip.y;
    gl_ClipDistance[2] = clip.z - position.x;
    gl_ClipDistance[3] = clip.w - position.y;
#endif
}
)";

const char* const ShaderTexts::flatFragment = R"(
in vec2 place;
in vec4 shade;
out vec4 result;
uniform sampler2D map;
uniform vec4 values; // grey, strength

void main()
{
    vec4 color = texture(map, place) * shade;
#ifdef CHANGED
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), values.x);
    color.a *= values.y;
#endif
    result = color;
}
)";
