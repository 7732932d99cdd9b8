/*
 * Supplies the GLSL texts from which the renderer builds its programs: instanced meshes, baked
 * geometry, a depth-only pass, the sky and flat drawing. Light, rim and sky colours are worked out
 * per vertex and reach the fragment stage interpolated in `shade` and `extra`; `meshVertex` and
 * `bakedVertex` both feed `meshFragment`, so their outputs must keep the same names and types.
 * Names such as LIT, MAPPED or CUTOUT are tested but not defined here, and must stand in front of
 * a text before it is compiled. `meshVertex` divides normals by the squared scale because its rows
 * already contain that scale once, and normals need its inverse.
 */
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

out vec2 place;
out vec4 shade;
out vec4 extra; // rim, height in the world, distance ahead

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
    extra = vec4(rim, world.y, gl_Position.w, 0);
}
)";

// Positions are already in the world, so there are no rows per instance. Colour is kept halved to
// fit light above white: 1.5 is stored as 0.75 and doubled here, while alpha is kept as it is. The
// rim in `extra.x` is 0, so effects that grow with it stay at their lowest; height and distance
// are still passed on for holograms and fog. Location 4 is the place in the light map here but
// `uScale` in `meshVertex`, so the two need different vertex arrays.
const char* const ShaderTexts::bakedVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color; // half of it: light can be brighter than white
layout(location = 4) in vec2 light;
uniform mat4 toClip;
out vec2 place;
out vec4 shade;
out vec4 extra;
#ifdef MAPPED
out vec2 lightPlace;
#endif

void main()
{
    gl_Position = toClip * vec4(position, 1);
    place = uv;
    shade = vec4(color.rgb * 2.0, color.a);
    extra = vec4(0, position.y, gl_Position.w, 0);
#ifdef MAPPED
    lightPlace = light;
#endif
}
)";

// One of OUTLINE, FRESNEL, WATER or the plain texture makes the colour; the later blocks change it
// in turn, and fog comes last so that it covers them all. HOLOGRAM, FROZEN and GRAYSCALE share
// `valueB.x`, each with its own meaning. A light map value of 0.5 leaves the colour as it is. With
// fog from 20 m and a factor of 0.02, a point 45 m ahead gets (45 - 20) * 0.02 = 0.5. ADDITIVE
// fades to black instead of the fog colour, which would otherwise be added to the picture behind.
const char* const ShaderTexts::meshFragment = R"(
in vec2 place;
in vec4 shade;
in vec4 extra;
out vec4 result;
uniform sampler2D map;
uniform vec4 fogColor, fogRange; // start, 1 / length, whether its texture says how it thickens
uniform sampler2D haze;
uniform float time;
uniform vec4 valueA, valueB;
#ifdef MAPPED
in vec2 lightPlace;
uniform sampler2D lights;
#endif
#ifdef FROZEN
uniform sampler2D ice;
#endif

void main()
{
#if defined(OUTLINE)
    vec4 color = valueA;
#elif defined(FRESNEL)
    float glowing = extra.x * extra.x * (0.75 + 0.25 * valueA.x);
    vec4 color = vec4(shade.rgb * glowing, 1);
#elif defined(WATER)
    vec2 spot = place * (1.0 + valueA.z);
    vec4 a = texture(map, spot + vec2(time * 0.03, time * 0.021 + valueA.w));
    vec4 b = texture(map, spot * 0.7 - vec2(time * 0.024, -time * 0.018));
    float wave = (a.r + b.r) * 0.5;
    vec4 color = vec4(shade.rgb * (0.6 + 0.8 * wave) + vec3(0.3) * smoothstep(0.6, 0.95, wave), shade.a);
    color.a = mix(color.a, 1.0, extra.x * extra.x * 0.7);
    vec3 still = vec3(0.62, 0.82, 0.95) * (0.75 + 0.4 * texture(map, spot).r) + vec3(0.2) * extra.x;
    color = mix(color, vec4(still, 1), valueA.x);
    color.a *= 1.0 - valueA.y;
#else
    vec4 color = texture(map, place) * shade;
#endif
#ifdef MAPPED
    color.rgb *= texture(lights, lightPlace).rgb * 2.0;
#endif
#ifdef CUTOUT
    // From afar, or seen along it, a net is evenly thin in its texture's smaller copies: a part of the pixels stays,
    // more than it fills, or one overlooks it.
    vec2 texels = fwidth(place) * vec2(textureSize(map, 0));
    float thin = clamp(max(texels.x, texels.y) / 4.0, 0.0, 1.0);
    float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
    if (color.a < mix(0.5, 0.7 * grain, thin))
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
    float fog = clamp((extra.z - fogRange.x) * fogRange.y, 0.0, 1.0);
    if (fogRange.z > 0.0)
        fog *= texture(haze, vec2(0.5, fog)).r;
#ifdef ADDITIVE
    result = vec4(color.rgb * (1.0 - fog), color.a);
#else
    result = vec4(mix(color.rgb, fogColor.rgb, fog), color.a);
#endif
}
)";

// Farther by 8 steps of a 24-bit depth buffer. glPolygonOffset counts in steps of the buffer there is, and a window may
// get one of 32 bits: the walls would then cover what lies on them.
const char* const ShaderTexts::depthVertex = R"(
layout(location = 0) in vec3 position;
uniform mat4 toClip;
void main()
{
    gl_Position = toClip * vec4(position, 1);
    gl_Position.z += 9.5e-7 * gl_Position.w;
}
)";

// Writes no colour; the depth comes from the rasterizer alone. The shift in `depthVertex` is
// multiplied by w so that it survives the division by w as 9.5e-7 at any distance. The default
// depth range halves that to about 4.8e-7, which is 8 / 2^24.
const char* const ShaderTexts::depthFragment = "void main() {}\n";

// A grid over the whole picture; the sky changes so slowly that its corners are enough.
const char* const ShaderTexts::skyVertex = R"(
uniform vec4 right, up, ahead; // of the camera, to the edges of the picture
uniform vec4 skyColor, horizonColor, groundColor, sunWay, sunColor;
uniform vec4 grid; // columns, rows
uniform float time;
out vec2 place;
out vec4 shade; // alpha: how much of the clouds

void main()
{
    int cell = gl_VertexID / 6, corner = gl_VertexID - cell * 6, columns = int(grid.x);
    vec2 at = vec2(cell - cell / columns * columns, cell / columns)
        + vec2(corner == 1 || corner == 2 || corner == 4, corner == 2 || corner == 4 || corner == 5);
    at = at / grid.xy * 2.0 - 1.0;
    gl_Position = vec4(at, 1, 1);
    vec3 look = normalize(ahead.xyz + right.xyz * at.x + up.xyz * at.y);
    float height = look.y;
    vec3 color = height > 0.0 ? mix(horizonColor.rgb, skyColor.rgb, sqrt(height))
                              : mix(horizonColor.rgb, groundColor.rgb, clamp(-height * 3.0 - 0.1, 0.0, 1.0));
    float sun = max(dot(look, -sunWay.xyz), 0.0);
    shade = vec4(color + sunColor.rgb * (pow(sun, 24.0) * 0.2), clamp(height * 5.0, 0.0, 1.0));
    place = look.xz / (max(height, 0.0) + 0.18) * 0.12 + vec2(time * 0.0015, 0);
}
)";

// `cloudy.x` sets how much of the cloud texture shows: at 0.5 a cover of 0.7 gives (0.7 - 1 + 0.5)
// * 2.5 = 0.5, and at 0 even a cover of 1 gives none. The alpha from `skyVertex` fades clouds out
// towards the horizon, where their texture is stretched most. That stage puts the sky at z = w,
// the far plane, so a depth test that passes only nearer values would reject it against a cleared
// buffer.
const char* const ShaderTexts::skyFragment = R"(
in vec2 place;
in vec4 shade;
out vec4 result;
uniform sampler2D map; // clouds
uniform vec4 horizonColor, sunColor, cloudy;

void main()
{
    float cover = textureLod(map, place, 0.0).r;
    vec3 cloud = min(sunColor.rgb * 0.5 + horizonColor.rgb * 0.55, vec3(1));
    float dense = clamp((cover - 1.0 + cloudy.x) * 2.5, 0.0, 1.0) * shade.a * 0.85;
    result = vec4(mix(shade.rgb, cloud, dense), 1);
}
)";

// CLIPPED cuts in the space of `position`, before `toClip`, so a rectangle on a canvas turned in
// the world is cut along its own edges. A distance below zero is cut away: with a left edge of 10,
// a corner at x = 4 gets -6, and the triangle is cut where the interpolated value crosses zero.
// This works only while GL_CLIP_DISTANCE0 to 3 are enabled.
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

// With CHANGED, `values.x` goes from 0, the colour as it is, to 1, fully grey; the weights add up
// to 1, so white stays white and pure red becomes 0.3. `values.y` scales alpha alone, which leaves
// the fading to the blend mode. Without CHANGED `values` is unused, and the linked program may
// have no location for it. Nothing is discarded, so even clear pixels write depth if depth writing
// is on.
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
