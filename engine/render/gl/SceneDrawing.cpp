/*
 * Draws one camera's view of the scene with OpenGL. BeginPicture runs once per picture, resets the
 * counters and visibility flags and uploads the static geometry when it has changed; Draw may then
 * run for several cameras. Each Draw condenses the camera into a View, gathers the walls that hide
 * things, sorts what is seen into solid and clear lists, and paints walls, static geometry, solid
 * meshes, sky, shadows and clear things in that order. The steps share scratch vectors and OpenGL
 * state, so each one sets what it needs or relies on the step before having put it back.
 */
#include "engine/render/gl/SceneDrawing.h"

#include "engine/frame/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Light.h"
#include "engine/render/OcclusionPortal.h"
#include "engine/scene/SceneObject.h"

#include <cstddef>
#include <epoxy/gl.h>
#include <random>

namespace
{
    // Queues below this go to the solid list, sorted for few state changes; from here on things
    // are sorted from far to near.
    constexpr int firstClearQueue = 2900;
    // Eight attributes of four floats each. AddInstance has to append exactly this many, or every
    // later instance in the buffer is read from the wrong place.
    constexpr std::size_t instanceFloats = 32;
    constexpr float shadowDistance = 20, shadowHeight = 1.2f; // metres from the eye; above the ground

    const int outlineColorId = Material::PropertyId("_OutlineColor");
    const int outlineWidthId = Material::PropertyId("_OutlineWidth");
    const int outlineSpeedId = Material::PropertyId("_OutlineSpeed");
    const int freezeId = Material::PropertyId("_Freeze"), fadeId = Material::PropertyId("_VcolOffset"),
              waveScaleId = Material::PropertyId("_Scale2"), rippleTimeId = Material::PropertyId("_Timer");
    const int pulseId = Material::PropertyId("_SinTimeX2");
    const int rimColorId = Material::PropertyId("_RimColor");
    const int scanScaleId = Material::PropertyId("_ScanScale");
    const int frozenColorId = Material::PropertyId("_FrozenColor");
    const int frozenTextureId = Material::PropertyId("_FrozenTex");
    const int contrastId = Material::PropertyId("_FresnelContrast");
    const int grayId = Material::PropertyId("_GrayscaleAmount");
    const int scrollId = Material::PropertyId("_UvScroll");
    const int fogColorId = Material::PropertyId("_FogColor");
    const int fogDistanceId = Material::PropertyId("_FogDistance");
    const int fogScaleId = Material::PropertyId("_FogScale");
    const int fogTextureId = Material::PropertyId("_FogTex");

    struct Star
    {
        // A direction of length 1 from the eye; size is half the width of the quad drawn at that
        // distance of one metre.
        Vector3 way;
        float size, light;
    };
    // The same sky every night.
    const std::vector<Star>& Stars()
    {
        // Built on the first call and kept. The seed is fixed and the standard defines this
        // generator exactly, so the numbers come out the same in each run.
        static const std::vector<Star> stars = []
        {
            std::minstd_rand dice(7);
            const auto next = [&] { return float(dice() % 10000) / 10000; };
            std::vector<Star> made(700);
            for (Star& star : made)
            {
                // Heights from 0 to just under 1 keep the stars above the horizon. An even spread
                // of heights together with an even spread of turns covers the dome evenly, without
                // crowding at the top.
                const float height = next(), turn = next() * 6.2831853f, bright = next();
                // Makes the direction's length 1: with height 0.6 the width is 0.8. As height
                // stays below 1, the root is never taken of a negative number.
                const float width = std::sqrt(1 - height * height);
                // Squaring makes large stars rare: bright 0.5 gives a size of 0.00575 between the
                // limits 0.004 and 0.011. The last factor dims stars near the horizon; at height
                // 0.1 it is 0.6, and from a sixth upwards it is 1.
                star = {{std::cos(turn) * width, height, std::sin(turn) * width}, 0.004f + 0.007f * bright * bright,
                    (0.4f + 0.6f * bright) * Clamp01(height * 6)};
            }
            return made;
        }();
        return stars;
    }

    // Reads a single number through the colour getter: it is the red part, so the fallback is put
    // into red as well.
    float Value(const Material& material, int id, float otherwise)
    {
        return material.GetColor(id, {otherwise, 0, 0, 0}).r;
    }

    // The lines are handed to GlProgram as switches for the shared mesh shader texts. The switch
    // has no default, so that a compiler can warn when an effect is added without a case here.
    const char* SwitchesOf(Shader::Effect effect)
    {
        switch (effect)
        {
            case Shader::Effect::Lit:
                return "#define LIT\n";
            case Shader::Effect::Unlit:
                return "";
            case Shader::Effect::Water:
                return "#define LIT\n#define WATER\n";
            case Shader::Effect::Fresnel:
                return "#define FRESNEL\n";
            case Shader::Effect::Outline:
                return "#define OUTLINE\n";
            case Shader::Effect::Hologram:
                return "#define LIT\n#define HOLOGRAM\n";
            case Shader::Effect::Frozen:
                return "#define LIT\n#define FROZEN\n";
            case Shader::Effect::Grayscale:
                return "#define LIT\n#define GRAYSCALE\n";
        }
        return "";
    }

    // Works on the vertex array and the array buffer bound at the moment of the call; the array
    // remembers that buffer. Bytes are normalized, so a colour byte of 255 reaches the shader as
    // 1.0, while floats pass unchanged.
    void SetAttribute(unsigned index, int count, GLenum type, std::size_t size, std::size_t offset)
    {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(
            index, count, type, type == GL_UNSIGNED_BYTE, GLsizei(size), reinterpret_cast<const void*>(offset));
    }

    void SetBlend(Shader::Blend blend)
    {
        // Cutout counts as solid here: it writes depth and does not blend. Clear things leave
        // depth alone, so that one of them cannot cut away another drawn after it.
        const bool isClear = blend == Shader::Blend::Transparent || blend == Shader::Blend::Additive;
        (isClear ? glEnable : glDisable)(GL_BLEND);
        glDepthMask(!isClear);
        // With separate factors an alpha of 0.3 over an opaque 1 gives 0.3 + 1 * 0.7 = 1. Using
        // the source alpha for both would give 0.09 + 0.7 and leave the picture partly
        // see-through.
        if (blend == Shader::Blend::Additive)
            glBlendFunc(GL_SRC_ALPHA, GL_ONE);
        else if (isClear) // what is drawn over something opaque leaves a picture opaque
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
}

// What one call of Draw needs to know of its camera, sun and fog, worked out once in the
// constructor and then read by each step.
struct SceneDrawing::View
{
    Matrix4 toClip;
    Vector3 eye;
    FlatShape::Eye facing;
    float planes[6][4]; // inside: not negative
    Color sunWay, sunColor, fog, fogRange;
    std::shared_ptr<Texture> fogTexture;
    float time;
    float pixels; // of a metre; orthographic ones apart: one metre ahead
    bool isFlipped, isOrthographic;

    View(const Camera& camera, bool isFlipped)
        : isFlipped(isFlipped)
        , isOrthographic(camera.isOrthographic)
    {
        Matrix4 projection = camera.GetProjection();
        // Element 5 is the vertical scale of the projection. With a 60 degree view it is about
        // 1.732, so a picture 1080 pixels high gives about 935 pixels for a metre seen from one
        // metre away. Taken before the flip below.
        pixels = std::abs(projection.m[5]) * camera.GetPixelSize().y / 2;
        // Negates the second row of the column-major matrix, which turns the picture upside down.
        // That also reverses the winding of triangles, which is why Draw switches glFrontFace
        // along with it.
        if (isFlipped)
            for (const int i : {1, 5, 9, 13})
                projection.m[i] = -projection.m[i];
        toClip = projection * camera.GetView();
        const Transform& transform = camera.GetTransform();
        eye = transform.GetPosition();
        facing = {eye, transform.GetRight(), transform.GetUp(), transform.GetForward()};
        // A point is inside the clip volume while -w <= x <= w, and likewise for y and z. So each
        // plane is the fourth row plus or minus one of the first three: i = 0 gives w + x, i = 3
        // gives w - y. The planes are not normalized, so their values are no distances in metres.
        for (int i = 0; i < 6; ++i)
            for (int column = 0; column < 4; ++column)
                planes[i][column]
                    = toClip.m[column * 4 + 3] + toClip.m[column * 4 + i / 2] * (i % 2 == 0 ? 1.0f : -1.0f);

        const SunLight sun = SunLight::Now();
        sunWay = {sun.way.x, sun.way.y, sun.way.z, 0};
        sunColor = sun.color;

        const Atmosphere& air = Atmosphere::Current();
        const Material& everywhere = Material::Everywhere();
        fog = air.fog;
        float start = air.fogStart, end = air.fogEnd;
        // A fog distance set for all materials takes the place of the atmosphere's fog. It names a
        // spot on the world's z axis, so it is turned into a distance from the eye: place 50, eye
        // at z 20 and scale 10 give a fog from 20 to 30 metres.
        if (const float place = everywhere.GetFloat(fogDistanceId); place > 0) // ahead, along the world's z
        {
            fog = everywhere.GetColor(fogColorId, air.fog);
            end = std::max(place - eye.z, 1.0f);
            start = end - everywhere.GetFloat(fogScaleId);
            fogTexture = everywhere.GetTexture(fogTextureId);
        }
        const float isTextured = fogTexture != nullptr ? 1 : 0;
        // Holds the start and one divided by the length: 20 to 30 metres becomes 20 and 0.1. An
        // empty or reversed range would divide by zero or turn the fog around, so it becomes a
        // start far away with no slope.
        fogRange = end > start ? Color{start, 1 / (end - start), isTextured, 0} : Color{1e6f, 0, 0, 0};
        // Wrapped to an hour while still a double. A float that kept growing would lose the small
        // steps between pictures, and movement made from it would begin to stutter.
        time = float(std::fmod(FrameLoop::Current().GetClock().time, 3600.0));
    }

    // Takes a box as outside when its centre lies further behind one plane than the box reaches
    // towards it. With half a width of 1 along the plane's normal, a centre at -1.5 is out and one
    // at -0.5 stays. A box near a corner of the view can pass although it is outside; that costs a
    // draw but loses nothing.
    bool Sees(const Bounds& bounds) const
    {
        const Vector3 centre = bounds.Center(), half = bounds.Size() * 0.5f;
        for (const auto& plane : planes)
        {
            const float reach = std::abs(plane[0]) * half.x + std::abs(plane[1]) * half.y + std::abs(plane[2]) * half.z;
            if (plane[0] * centre.x + plane[1] * centre.y + plane[2] * centre.z + plane[3] < -reach)
                return false;
        }
        return !IsTiny(bounds);
    }

    // Less than two pixels long.
    bool IsTiny(const Bounds& bounds) const
    {
        // The size on screen is length times pixels divided by distance. Multiplying the other
        // side instead avoids a division by zero when the eye is inside the box, and such a box is
        // then never tiny. With 935 pixels per metre, a side of 0.1 m gives 93.5 and drops out
        // beyond about 47 m.
        const Vector3 size = bounds.Size();
        const float length = std::max({size.x, size.y, size.z}) * pixels;
        return length < 2 * (isOrthographic ? 1 : DistanceTo(bounds, eye));
    }

    // Clamping the point into the box gives the nearest spot of the box, so the result is 0 for a
    // point inside.
    static float DistanceTo(const Bounds& bounds, const Vector3& point)
    {
        const Vector3 nearest{std::clamp(point.x, bounds.min.x, bounds.max.x),
            std::clamp(point.y, bounds.min.y, bounds.max.y), std::clamp(point.z, bounds.min.z, bounds.max.z)};
        return Distance(nearest, point);
    }
};

// Needs a current OpenGL context, as does the destructor. The vertex arrays are described once
// here; later uploads replace the contents of the buffers but keep their names, so the
// descriptions stay valid.
SceneDrawing::SceneDrawing(GlTextures& textures)
    : _textures(textures)
{
    glGenBuffers(1, &_instanceBuffer);
    glGenBuffers(1, &_shapeBuffer);
    glGenBuffers(1, &_shapeIndices);
    glGenBuffers(1, &_staticVertices);
    glGenBuffers(1, &_staticIndices);
    glGenBuffers(1, &_wallBuffer);
    glGenVertexArrays(1, &_wallArray);
    glBindVertexArray(_wallArray);
    glBindBuffer(GL_ARRAY_BUFFER, _wallBuffer);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vector3), nullptr);
    // Carries no attributes. The sky is drawn without vertex data, but a core profile context
    // still wants some vertex array bound.
    glGenVertexArrays(1, &_emptyArray);
    glGenVertexArrays(1, &_shapeArray);
    glBindVertexArray(_shapeArray);
    glBindBuffer(GL_ARRAY_BUFFER, _shapeBuffer);
    // The index buffer's binding is stored in the vertex array, so this has to come after the
    // array is bound. BeginPicture and DrawCorners count on it: they bind the array and upload
    // indices without naming the buffer again.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _shapeIndices);
    SetAttribute(0, 3, GL_FLOAT, sizeof(ShapeVertex), offsetof(ShapeVertex, position));
    SetAttribute(2, 2, GL_FLOAT, sizeof(ShapeVertex), offsetof(ShapeVertex, uv));
    SetAttribute(3, 4, GL_UNSIGNED_BYTE, sizeof(ShapeVertex), offsetof(ShapeVertex, color));

    glGenVertexArrays(1, &_staticArray);
    glBindVertexArray(_staticArray);
    glBindBuffer(GL_ARRAY_BUFFER, _staticVertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _staticIndices);
    using Vertex = StaticGeometry::Vertex;
    // The numbers match the ones used for shapes, with the light map's coordinates added as 4.
    // Number 1 is left unset in both layouts.
    SetAttribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
    SetAttribute(2, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
    SetAttribute(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
    SetAttribute(4, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, light));
}

SceneDrawing::~SceneDrawing()
{
    for (const unsigned buffer :
        {_instanceBuffer, _shapeBuffer, _shapeIndices, _staticVertices, _staticIndices, _wallBuffer})
        glDeleteBuffers(1, &buffer);
    for (const unsigned array : {_emptyArray, _shapeArray, _staticArray, _wallArray})
        glDeleteVertexArrays(1, &array);
}

void SceneDrawing::FreeUnused() { _meshes.FreeUnused(); }

// To be called once before the Draw calls of a picture. Draw only ever sets visibility flags and
// adds to the figures, so what several cameras see adds up until the next call.
void SceneDrawing::BeginPicture()
{
    figures = {};
    if (_static.Update())
    {
        // Binding the array first also selects its index buffer for the second upload; with
        // another array bound, that array's indices would be overwritten.
        glBindVertexArray(_staticArray);
        glBindBuffer(GL_ARRAY_BUFFER, _staticVertices);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_static.GetVertices().size() * sizeof(StaticGeometry::Vertex)),
            _static.GetVertices().data(), GL_STATIC_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(_static.GetIndices().size() * 4), _static.GetIndices().data(),
            GL_STATIC_DRAW);
        // The walls come from the same static geometry, so their buffer would be out of date if it
        // were not renewed together with the rest.
        UploadWalls();
    }
    for (MeshRenderer* renderer : MeshRenderer::All())
        renderer->_isVisible = false;
    for (FlatShape* shape : FlatShape::All())
        shape->Renderer::_isVisible = false;
}

// Brings the renderer's cached pose, scale and bounds up to date. It reads the mesh without a
// check, so the caller has to leave out renderers that have none.
void SceneDrawing::Refresh(const MeshRenderer& renderer) const
{
    MeshRenderer::Shown& shown = renderer._shown;
    const Transform& transform = renderer.GetTransform();
    // The shift binds more tightly than the xor, so the mesh's version is mixed into the upper
    // bits of the transform's version. One comparison then notices movement as well as a changed
    // mesh.
    const unsigned version = transform.GetVersion() ^ renderer._mesh->GetVersion() << 24;
    // The exchange stores the new version and returns the old one. Things that stand still leave
    // here and keep their matrix and bounds.
    if (std::exchange(shown.version, version) == version)
        return;
    shown.scale = transform.GetScale();
    const Matrix4 pose = Matrix4::FromPose(transform.GetPosition(), transform.GetRotation(), shown.scale);
    // Turns the column-major matrix into three rows of four and drops the constant last row. The
    // position ends up in elements 3, 7 and 11, which is the layout AddInstance copies.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 4; ++column)
            shown.pose[row * 4 + column] = pose.m[column * 4 + row];
    shown.bounds = renderer.GetBounds();
}

// Things that move take the light of the place they come to. What is within reach of the onlooker takes the light where
// he is: his hands and what he holds may dip into a wall, and would each have a light of their own.
void SceneDrawing::Light(const MeshRenderer& renderer, const Vector3& onlooker) const
{
    constexpr float step = 0.3f, reach = 0.9f, adaption = 0.15f; // metres; part per picture
    MeshRenderer::Shown& shown = renderer._shown;
    // The bounds come from the cache, so Refresh has to run first.
    const Vector3 centre = shown.bounds.Center();
    const Vector3 place = Distance(centre, onlooker) < reach ? onlooker : centre;
    const float moved = Distance(place, shown.litAt);
    // The light is looked up again only after more than 0.3 m of movement, counted from the last
    // place of a lookup. Slow movement thus adds up until it triggers one.
    if (moved > step)
    {
        shown.lightGoal = _static.LightAround(place, renderer);
        // After a jump of more than 3 m the light of the old place means nothing, so the new one
        // is taken at once instead of fading in.
        if (moved > step * 10)
            shown.light = shown.lightGoal;
        shown.litAt = place;
    }
    // Each call closes 15 percent of the remaining gap: a difference of 1 shrinks to 0.85, then
    // 0.72, and to about 0.2 after ten calls.
    shown.light = Lerp(shown.light, shown.lightGoal, adaption);
}

// Starts the occlusion anew for this camera and adds the boxes that hide things. It has to run
// before Collect and DrawStatic, which ask the result about each candidate.
void SceneDrawing::FindWalls(const Camera& camera, const View& view)
{
    if (camera.isOrthographic)
        _occlusion.BeginOrthographic(view.toClip, view.eye, view.facing.ahead, camera.nearDistance, camera.farDistance);
    else
        _occlusion.Begin(view.toClip, view.eye, camera.nearDistance);
    // The walls are treated as part of layer 0. A camera without that layer does not draw them, so
    // they must not hide anything from it; Draw skips DrawWalls under the same condition.
    if (!camera.layers.Has(0))
        return;
    for (const Matrix4& wall : _static.GetWalls())
        _occlusion.AddBox(wall);
    // A closed portal hides what is behind it like a wall; an open one adds no box. Portals are
    // read again for each Draw, so opening one takes effect at once.
    for (const OcclusionPortal* portal : OcclusionPortal::All())
        if (!portal->isOpen)
        {
            const Transform& transform = portal->GetTransform();
            _occlusion.AddBox(Matrix4::FromPose(transform.TransformPoint(portal->center), transform.GetRotation(),
                transform.GetScale() * portal->size));
        }
}

// Turns one renderer into list items, as a rule one for each part of its mesh, paired with the
// materials in their order.
void SceneDrawing::Collect(const MeshRenderer& renderer, float distance)
{
    const auto& materials = renderer.GetSharedMaterials();
    const std::size_t parts = renderer._mesh->GetParts().size();
    std::size_t part = 0;
    const auto add = [&](const Material& material, std::size_t which)
    {
        const int queue = material.GetRenderQueue();
        auto& list = queue < firstClearQueue ? _solid : _clear;
        list.push_back({queue, renderer.sortingOrder, distance, &material.GetShader(), &material,
            material.GetTexture().get(), renderer._mesh.get(), which, &renderer, nullptr, nullptr});
    };
    const Material* last = nullptr;
    // A missing material leaves its part undrawn. An overlay uses up no part: it gets the number
    // of parts as its index, which DrawMeshes reads as the whole mesh. Three parts with the
    // materials A, overlay, B give A on part 0, the overlay on everything, B on part 1, and B
    // again on part 2 below. Materials beyond the last part are ignored.
    for (const auto& material : materials)
    {
        if (material == nullptr)
            ++part;
        else if (material->GetShader().isOverlay)
            add(*material, parts);
        else if (part < parts)
            add(*(last = material.get()), part++);
    }
    for (; last != nullptr && part < parts; ++part) // fewer materials than parts: the last one covers the rest
        add(*last, part);
}

static Bounds BoundsOf(const DrawLayer& canvas)
{
    // Reads the first vertex straight away, so the list must not be empty; Collect checks that
    // before calling.
    Vector2 low = canvas.list.vertices.front().position, high = low;
    for (const FlatVertex& vertex : canvas.list.vertices)
    {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    // The box starts at a real corner, not at the origin, which would otherwise be included. A
    // turned canvas needs all four corners, as any of them may be the outermost in the world.
    const Vector3 corner = canvas.toWorld.Point({low.x, low.y, 0});
    Bounds bounds{corner, corner};
    for (const Vector3& each : {Vector3{low.x, high.y, 0}, Vector3{high.x, low.y, 0}, Vector3{high.x, high.y, 0}})
        bounds.Include(canvas.toWorld.Point(each));
    return bounds;
}

// Fills the lists of solid, clear and shadow-casting things for one camera and sorts the first
// two. The vectors are emptied but keep their memory from one call to the next.
void SceneDrawing::Collect(const Camera& camera, const View& view)
{
    _solid.clear();
    _clear.clear();
    _standing.clear();
    // Gives the distance to the nearest spot of the bounds, or -1 for what is not to be drawn.
    // Zero is a valid answer, for an eye inside the bounds, so callers test for below zero. The
    // layer and view tests come first and spare many things the occlusion query.
    const auto isSeen = [&](const Renderer& renderer, const Bounds& bounds)
    {
        const int layer = renderer.GetObject().GetLayer();
        if (!camera.layers.Has(layer) || !view.Sees(bounds))
            return -1.0f;
        if (renderer.allowsOcclusion && _occlusion.Hides(bounds))
            return -1.0f;
        const float distance = View::DistanceTo(bounds, view.eye);
        return distance > camera.GetCullDistance(layer) ? -1.0f : distance;
    };
    const Camera* main = Camera::Main(); // also for what others, such as the map's, draw beside it
    const Vector3 onlooker = main == nullptr ? view.eye : main->GetObject().GetPosition();
    for (MeshRenderer* renderer : MeshRenderer::All())
    {
        // What the static geometry already draws would otherwise be painted twice.
        if (renderer->_mesh == nullptr || _static.Draws(*renderer))
            continue;
        // Has to come before the test, which reads the cached bounds.
        Refresh(*renderer);
        const float distance = isSeen(*renderer, renderer->_shown.bounds);
        if (distance < 0)
            continue;
        renderer->_isVisible = true;
        ++figures.objects;
        Light(*renderer, onlooker);
        const auto& materials = renderer->GetSharedMaterials();
        // The first material decides for the whole renderer whether it counts as clear, and clear
        // things get no shadow spot.
        const bool isClear
            = !materials.empty() && materials[0] != nullptr && materials[0]->GetRenderQueue() >= firstClearQueue;
        if (renderer->castsShadow && !isClear && distance < shadowDistance)
            _standing.push_back(renderer);
        Collect(*renderer, distance);
    }
    for (FlatShape* shape : FlatShape::All())
    {
        const auto& materials = shape->GetSharedMaterials();
        const Bounds bounds = shape->GetBounds();
        if (materials.empty() || materials[0] == nullptr || isSeen(*shape, bounds) < 0)
            continue;
        shape->Renderer::_isVisible = true;
        ++figures.objects;
        const Material& material = *materials[0];
        // The queue is raised if need be, so that a shape never sorts before the clear range.
        // Distance is measured to the centre here, since the nearest spot would be a poor measure
        // for ordering flat things.
        _clear.push_back({std::max(material.GetRenderQueue(), firstClearQueue), shape->sortingOrder,
            Distance(bounds.Center(), view.eye), &material.GetShader(), &material, shape->GetPicture(), nullptr, 0,
            nullptr, shape, nullptr});
    }
    for (const DrawLayer* canvas : DrawLayer::All())
    {
        // Canvases that belong to the screen are not handled here. The check for vertices also
        // guards BoundsOf.
        if (!canvas->isVisible || canvas->space != DrawLayer::Space::World || !camera.layers.Has(canvas->sceneLayer)
            || canvas->list.vertices.empty())
            continue;
        const Bounds bounds = BoundsOf(*canvas);
        // A canvas that shows through walls skips the occlusion test, just as Draw turns off the
        // depth test for it. Its item has no shader or material; the canvas pointer alone tells
        // Draw what to do.
        if (view.Sees(bounds) && (canvas->showsThroughWalls || !_occlusion.Hides(bounds)))
            _clear.push_back({3000, canvas->order, Distance(canvas->toWorld.Point({}), view.eye), nullptr, nullptr,
                nullptr, nullptr, 0, nullptr, nullptr, canvas});
    }

    // Brings items that can share a draw call next to each other, because DrawMeshes joins
    // neighbours only. Distance is left out: the depth test settles what is in front among solid
    // things.
    const auto key = [](const Item& item)
    { return std::tuple(item.queue, item.shader, item.texture, item.mesh, item.part, item.material); };
    std::sort(_solid.begin(), _solid.end(), [&](const Item& a, const Item& b) { return key(a) < key(b); });
    // Blending needs the far things first. The distance is negated for that: of two items at 5 m
    // and 9 m, -9 sorts before -5. Queue and sorting order outrank distance.
    std::sort(_clear.begin(), _clear.end(),
        [](const Item& a, const Item& b)
        { return std::tuple(a.queue, a.order, -a.distance) < std::tuple(b.queue, b.order, -b.distance); });
}

bool SceneDrawing::IsAlike(const Item& a, const Item& b)
{
    // This relies on the order of the effects in their enumeration: for those up to Unlit, what
    // differs between materials travels in the instance data. Other effects take values from the
    // material through SetValues, once per draw call, so there the material itself has to be the
    // same.
    const bool isPlain = a.shader != nullptr && a.shader->effect <= Shader::Effect::Unlit;
    return a.shader == b.shader && a.texture == b.texture && a.mesh == b.mesh && a.part == b.part
        && (a.shape == nullptr) == (b.shape == nullptr) && a.canvas == b.canvas
        && (isPlain || a.material == b.material);
}

// "_UvScroll": what a running belt wears, in repeats of its texture per second. Not for static things.
static Vector2 ScrollOf(const Material& material)
{
    const Color speed = material.GetColor(scrollId, {0, 0, 0, 0});
    if (speed.r == 0 && speed.g == 0)
        return {};
    // A texture that repeats looks the same after each whole repeat, so the fraction is enough:
    // 100.25 seconds at speed 0.5 is 50.125, which becomes 0.125. Done in doubles, since a large
    // float offset would make the texture jerk.
    const double time = FrameLoop::Current().GetClock().time;
    return {float(std::fmod(time * speed.r, 1)), float(std::fmod(time * speed.g, 1))};
}

// Appends the data of one instance for DrawMeshes. It needs a renderer whose cache Refresh and
// Light have filled.
void SceneDrawing::AddInstance(const Item& item)
{
    const MeshRenderer::Shown& shown = item.renderer->_shown;
    const Material& material = *item.material;
    const bool isOverlay = item.shader->isOverlay;
    // An overlay keeps its own colour; the renderer's tint applies to the ordinary materials.
    const Color tint = isOverlay ? material.GetColor() : material.GetColor() * item.renderer->color;
    const Color& emission = material.GetEmission();
    const Vector2 tiling = material.GetTiling(), offset = material.GetOffset() + ScrollOf(material);
    const float* pose = shown.pose;
    // The order is fixed by the attributes 7 to 14, four floats each: three rows of the pose,
    // tint, tiling with offset, scale with the fitting flag, light, emission with shine. A change
    // here has to be matched in the vertex shader and in instanceFloats.
    _instances.insert(_instances.end(),
        {pose[0], pose[1], pose[2], pose[3], pose[4], pose[5], pose[6], pose[7], pose[8], pose[9], pose[10], pose[11],
            tint.r, tint.g, tint.b, tint.a, tiling.x, tiling.y, offset.x, offset.y, shown.scale.x, shown.scale.y,
            shown.scale.z, material.IsFitting() ? 1.0f : 0.0f, shown.light.r, shown.light.g, shown.light.b,
            shown.light.a, emission.r, emission.g, emission.b, material.GetShine()});
}

// Finds or builds the program for a combination of effect, blend and corner layout, makes it
// current and gives it the values of this view. The first use of a combination pays for its
// compilation.
const GlProgram& SceneDrawing::Use(const Shader& shader, Corners corners, const View& view)
{
    // Packs the three choices into one number: effect 1, blend 2 and corners 1 give 32 + 8 + 1 =
    // 41. The numbers stay distinct while there are at most four corner layouts and eight blends.
    const int key = int(shader.effect) * 32 + int(shader.blend) * 4 + int(corners);
    auto found = std::find_if(_programs.begin(), _programs.end(), [&](const auto& each) { return each.first == key; });
    if (found == _programs.end())
    {
        std::string switches = SwitchesOf(shader.effect);
        if (shader.blend == Shader::Blend::Cutout)
            switches += "#define CUTOUT\n";
        if (shader.blend == Shader::Blend::Additive)
            switches += "#define ADDITIVE\n";
        if (corners == Corners::Mapped)
            switches += "#define MAPPED\n";
        _programs.emplace_back(key,
            std::make_unique<GlProgram>(corners == Corners::Mesh ? ShaderTexts::meshVertex : ShaderTexts::bakedVertex,
                ShaderTexts::meshFragment, switches));
        found = _programs.end() - 1;
    }
    // The programs sit behind unique pointers, so this reference and the addresses in _prepared
    // stay good when the vector grows.
    const GlProgram& program = *found->second;
    program.Use();
    // OpenGL keeps uniform values with the program, so they are set once per Draw and program.
    // Draw empties the list because the next view has other values.
    if (std::find(_prepared.begin(), _prepared.end(), &program) != _prepared.end())
        return program;
    _prepared.push_back(&program);
    const Atmosphere& air = Atmosphere::Current();
    program.Set("toClip", view.toClip);
    program.Set("eye", view.eye.x, view.eye.y, view.eye.z);
    program.Set("sunWay", view.sunWay);
    program.Set("sunColor", view.sunColor);
    program.Set("above", air.lightFromAbove);
    program.Set("below", air.lightFromBelow);
    program.Set("skyColor", air.sky);
    program.Set("horizonColor", air.horizon);
    program.Set("fogColor", view.fog);
    program.Set("fogRange", view.fogRange);
    program.Set("time", view.time);
    // Texture units: 1 for the frozen texture, 2 for the light map, 3 for the fog texture. Unit 0
    // is left to the main texture, which is where a sampler looks when it is not set.
    program.Set("ice", 1);
    program.Set("lights", 2);
    program.Set("haze", 3);
    _textures.Bind(view.fogTexture.get(), 3);
    return program;
}

// Sets what depends on the material and not on the instance. The names valueA and valueB are
// shared between effects and mean something else in each. Use has to come first, so that the right
// program is current.
void SceneDrawing::SetValues(const GlProgram& program, const Material& material)
{
    const float strength = material.GetShader().strength;
    switch (material.GetShader().effect)
    {
        case Shader::Effect::Fresnel:
            program.Set("valueA", Value(material, pulseId, 0), 0, 0);
            break;
        case Shader::Effect::Outline:
        {
            // Real time is used here, not the clock's other time. With a speed above 0 the width
            // swings between half and full about once a second; the speed's size makes no
            // difference.
            const double time = FrameLoop::Current().GetClock().realTime;
            const float pulse
                = Value(material, outlineSpeedId, 0) > 0 ? 0.75f + 0.25f * float(std::sin(time * 6)) : 1.0f;
            program.Set("valueA", material.GetColor(outlineColorId, {1, 0.85f, 0.2f, 1}));
            program.Set("outline", Value(material, outlineWidthId, 0.008f) * pulse, 0, 0);
            break;
        }
        case Shader::Effect::Water:
            // The wave scale is passed as its difference from 1, so a material without one sends
            // 0.
            program.Set("valueA", Value(material, freezeId, 0), Value(material, fadeId, 0),
                Value(material, waveScaleId, 1) - 1, Value(material, rippleTimeId, 0));
            break;
        case Shader::Effect::Hologram:
            program.Set("valueA", material.GetColor(rimColorId, {0, 0.8f, 1, 1}));
            program.Set("valueB", Value(material, scanScaleId, 18), 0, 0);
            break;
        case Shader::Effect::Frozen:
            program.Set("valueA", material.GetColor(frozenColorId, {0.72f, 0.88f, 1, 1}));
            program.Set("valueB", Value(material, contrastId, 2), 0, 0);
            _textures.Bind(material.GetTexture(frozenTextureId).get(), 1);
            break;
        case Shader::Effect::Grayscale:
            // The shader's own strength is the fallback when the material sets no amount.
            program.Set("valueB", Value(material, grayId, strength), 0, 0);
            break;
        default:
            break;
    }
}

// Draws the items from first up to but not including last; each needs a mesh and a renderer. The
// instance data of the whole span is uploaded once, and each run of alike items then draws from
// its own stretch of it.
void SceneDrawing::DrawMeshes(const std::vector<Item>& items, std::size_t first, std::size_t last, const View& view)
{
    _instances.clear();
    for (std::size_t i = first; i < last; ++i)
        AddInstance(items[i]);
    glBindBuffer(GL_ARRAY_BUFFER, _instanceBuffer);
    // Gives the buffer new storage each time, so the driver need not wait for earlier draws that
    // still read the old contents.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_instances.size() * sizeof(float)), _instances.data(), GL_STREAM_DRAW);
    for (std::size_t i = first; i < last;)
    {
        const Item& item = items[i];
        std::size_t end = i + 1;
        // Looks at direct neighbours only, so the order of the items is kept. The clear list
        // depends on that.
        while (end < last && IsAlike(item, items[end]))
            ++end;
        const GlProgram& program = Use(*item.shader, Corners::Mesh, view);
        SetValues(program, *item.material);
        SetBlend(item.shader->blend);
        // Outlines cull the front faces and show the back ones, so the hull does not cover the
        // thing it surrounds.
        const bool isOutline = item.shader->effect == Shader::Effect::Outline;
        (item.shader->isTwoSided ? glDisable : glEnable)(GL_CULL_FACE);
        glCullFace(isOutline ? GL_FRONT : GL_BACK);
        // An overlay lies exactly on a surface already drawn and has the same depth there. GL_LESS
        // would reject all of it.
        glDepthFunc(item.shader->isOverlay && !isOutline ? GL_LEQUAL : GL_LESS);
        _textures.Bind(item.texture);
        _meshes.Bind(*item.mesh);
        // Binding a mesh may upload it and leave another array buffer bound, and the pointers
        // below take whichever buffer is bound.
        glBindBuffer(GL_ARRAY_BUFFER, _instanceBuffer);
        for (unsigned k = 0; k < instanceFloats / 4; ++k)
        {
            // Each run begins at its own place in the buffer: for the fourth item of the span and
            // k = 2 this is (3 * 32 + 2 * 4) * 4 = 416 bytes.
            const std::size_t offset = ((i - first) * instanceFloats + k * 4) * sizeof(float);
            glEnableVertexAttribArray(7 + k);
            glVertexAttribPointer(7 + k, 4, GL_FLOAT, GL_FALSE, GLsizei(instanceFloats * sizeof(float)),
                reinterpret_cast<const void*>(offset));
            // Makes the attribute advance once per instance instead of once per vertex. The
            // setting is stored in the mesh's vertex array, which is bound at this point.
            glVertexAttribDivisor(7 + k, 1);
        }
        const auto& parts = item.mesh->GetParts();
        // An index equal to the number of parts is Collect's sign for an overlay over the whole
        // mesh.
        const bool isWhole = item.part >= parts.size();
        const std::uint32_t firstIndex = isWhole ? 0 : parts[item.part].firstIndex;
        const std::uint32_t indexCount
            = isWhole ? std::uint32_t(item.mesh->GetIndices().size()) : parts[item.part].indexCount;
        glDrawElementsInstanced(GL_TRIANGLES, GLsizei(indexCount), GL_UNSIGNED_INT,
            reinterpret_cast<const void*>(std::size_t(firstIndex) * 4), GLsizei(end - i));
        ++figures.drawCalls;
        figures.batches += end - i > 1 ? 1 : 0;
        figures.triangles += int(indexCount / 3 * (end - i));
        i = end;
    }
    // Later steps set neither of these and expect the usual values.
    glDepthFunc(GL_LESS);
    glCullFace(GL_BACK);
}

void SceneDrawing::DrawShapes(const std::vector<Item>& items, std::size_t first, std::size_t last, const View& view)
{
    // Joins the corners of a run of alike shapes into one draw call. They are rebuilt for each
    // view, since a shape may turn towards the eye.
    _corners.clear();
    for (std::size_t i = first; i < last; ++i)
        items[i].shape->Build(view.facing, _corners);
    const Item& item = items[first];
    static const Shader plain{"", Shader::Effect::Unlit, Shader::Blend::Transparent};
    // The corner layout carries position, texture coordinates and colour but no instance data, so
    // other effects and opaque blending are replaced by a plain transparent shader.
    const bool isFit = item.shader->effect == Shader::Effect::Unlit && item.shader->blend != Shader::Blend::Opaque;
    DrawCorners(isFit ? *item.shader : plain, item.texture, view);
}

// Draws what is in _corners, four consecutive entries to a quad. Shapes, shadows and the sky's
// lights share that vector, so each fills it and draws before the next one clears it.
void SceneDrawing::DrawCorners(const Shader& shader, const Texture* texture, const View& view)
{
    if (_corners.empty())
        return;
    glBindVertexArray(_shapeArray);
    glBindBuffer(GL_ARRAY_BUFFER, _shapeBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_corners.size() * sizeof(ShapeVertex)), _corners.data(), GL_STREAM_DRAW);
    const std::size_t quads = _corners.size() / 4;
    // The index pattern is the same for any content, so it is rebuilt only when more quads come
    // than ever before. Room for twice as many is made: 11 quads after 10 build indices for 22,
    // and a slowly growing number rarely gets here.
    if (quads > _quadCount)
    {
        _quadCount = quads * 2;
        std::vector<std::uint32_t> indices;
        for (std::uint32_t i = 0; i < _quadCount * 4; i += 4)
            indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
    }
    Use(shader, Corners::Colored, view);
    SetBlend(shader.blend);
    glDisable(GL_CULL_FACE);
    _textures.Bind(texture);
    glDrawElements(GL_TRIANGLES, GLsizei(quads * 6), GL_UNSIGNED_INT, nullptr);
    ++figures.drawCalls;
    figures.triangles += int(quads * 2);
}

void SceneDrawing::UploadWalls()
{
    // Makes 36 corners for each wall: six faces of two triangles. A wall is a cube of side 1
    // around the origin, brought to its place and size by its matrix.
    std::vector<Vector3> corners;
    for (const Matrix4& wall : _static.GetWalls())
        for (int axis = 0; axis < 3; ++axis)
            for (const float side : {-0.5f, 0.5f})
            {
                const auto corner = [&](float a, float b)
                {
                    // The factor is -1 or 1 and mirrors the face on the negative side. Without it,
                    // opposite faces would be wound in contrary ways and face culling would drop
                    // one of them.
                    a *= side * 2; // seen from outside: counter-clockwise
                    const Vector3 local = axis == 0 ? Vector3{side, b, a}
                        : axis == 1                 ? Vector3{a, side, b}
                                                    : Vector3{b, a, side};
                    corners.push_back(wall.Point(local));
                };
                for (const auto& [a, b] :
                    {std::pair(-0.5f, -0.5f), {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}})
                    corner(a, b);
            }
    _wallCorners = int(corners.size());
    glBindBuffer(GL_ARRAY_BUFFER, _wallBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Vector3)), corners.data(), GL_STATIC_DRAW);
}

// Walls and floors first, as distances only: then no pixel behind them is shaded in vain.
void SceneDrawing::DrawWalls(const View& view)
{
    if (_wallCorners == 0)
        return;
    if (_depthOnly == nullptr)
        _depthOnly = std::make_unique<GlProgram>(ShaderTexts::depthVertex, ShaderTexts::depthFragment, "");
    _depthOnly->Use();
    _depthOnly->Set("toClip", view.toClip);
    // Also turns depth writing on, which is the whole purpose of this pass.
    SetBlend(Shader::Blend::Opaque);
    // Colour writing has to be turned on again below, or nothing drawn later would show.
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    glEnable(GL_CULL_FACE);
    // The depth test is GL_LESS, so the visible surface of a wall would fail against its own depth
    // written here if the two were equal.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1, 0); // a little behind the real surfaces, together with the shader
    glBindVertexArray(_wallArray);
    glDrawArrays(GL_TRIANGLES, 0, _wallCorners);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    ++figures.drawCalls;
}

// Draws the baked geometry. Neighbouring ranges with the same shader and texture go into one call,
// so the number of calls depends on how the ranges are ordered.
void SceneDrawing::DrawStatic(const Camera& camera, const View& view)
{
    _textures.Bind(&_static.GetLightMap(), 2);
    glBindVertexArray(_staticArray);
    const auto& ranges = _static.GetRanges();
    // The inner loop moves i past the whole group, including the ranges not seen, so the early
    // continue below cannot get stuck.
    for (std::size_t i = 0; i < ranges.size();)
    {
        const StaticGeometry::Range& first = ranges[i];
        _rangeCounts.clear();
        _rangeStarts.clear();
        std::uint32_t next = 0;
        for (; i < ranges.size() && ranges[i].shader == first.shader && ranges[i].texture == first.texture; ++i)
        {
            const StaticGeometry::Range& range = ranges[i];
            // The same tests as for moving things in Collect, made with the range's own layer and
            // bounds.
            if (!camera.layers.Has(range.layer) || !view.Sees(range.bounds)
                || View::DistanceTo(range.bounds, view.eye) > camera.GetCullDistance(range.layer)
                || (range.allowsOcclusion && _occlusion.Hides(range.bounds)))
                continue;
            // Ranges that follow each other in the index buffer are merged: 300 indices from 0 and
            // 150 from 300 become one entry of 450. The check for empty is needed because next
            // starts at 0, and a first range at index 0 would otherwise be added to an entry that
            // does not exist.
            if (range.firstIndex == next && !_rangeCounts.empty())
                _rangeCounts.back() += int(range.indexCount);
            else
            {
                _rangeCounts.push_back(int(range.indexCount));
                _rangeStarts.push_back(reinterpret_cast<const void*>(std::size_t(range.firstIndex) * 4));
            }
            // Set for drawn ranges only, so a skipped one leaves a gap and the next starts a new
            // entry.
            next = range.firstIndex + range.indexCount;
            range.renderer->_isVisible = true;
            figures.triangles += int(range.indexCount / 3);
            ++figures.objects;
        }
        if (_rangeCounts.empty())
            continue;
        Use(*first.shader, Corners::Mapped, view);
        SetBlend(first.shader->blend);
        (first.shader->isTwoSided ? glDisable : glEnable)(GL_CULL_FACE);
        _textures.Bind(first.texture.get());
        glMultiDrawElements(
            GL_TRIANGLES, _rangeCounts.data(), GL_UNSIGNED_INT, _rangeStarts.data(), GLsizei(_rangeCounts.size()));
        ++figures.drawCalls;
        ++figures.batches;
    }
}

// It ends where the ground does: at the edge of a table, a window sill.
void SceneDrawing::AddShadow(const Vector3& ground, float spread, float strength)
{
    // Looks 0.2 m down from 0.1 m above the place, so ground slightly higher or lower still
    // counts, but the floor beneath a table does not. A negative distance means that nothing was
    // hit.
    const auto hasGround = [&](const Vector3& place)
    { return _static.GetTree().DistanceToHit(place + Vector3::up * 0.1f, -Vector3::up, 0.2f) >= 0; };
    const auto findEnd = [&](const Vector3& way) // as a part of the spread
    {
        if (hasGround(ground + way * spread))
            return 1.0f;
        // Halves the step five times, from 0.5 to about 0.03, and moves on whenever there is still
        // ground. With an edge at 0.6 it accepts 0.5, refuses 0.75 and 0.625, then accepts 0.5625
        // and 0.59375.
        float end = 0;
        for (float step = 0.5f; step > 0.02f; step /= 2)
            if (hasGround(ground + way * (spread * (end + step))))
                end += step;
        return end;
    };
    const float right = findEnd(Vector3::right), left = findEnd(-Vector3::right);
    const float ahead = findEnd(Vector3::forward), behind = findEnd(-Vector3::forward);
    // With unequal ends the middle shifts: for a spread of 1 with right 0.5 and left 1 it lies at
    // -0.25 with half a width of 0.75, so the quad runs from -1 to 0.5.
    const Vector3 centre
        = ground + Vector3::right * (spread * (right - left) / 2) + Vector3::forward * (spread * (ahead - behind) / 2);
    // The texture coordinates are cut by the same parts, here 0 to 0.75. The spot is cropped at
    // the edge and not squeezed.
    AddQuad(_corners, centre, Vector3::right * (spread * (right + left) / 2),
        Vector3::forward * (spread * (ahead + behind) / 2), {0, 0, 0, strength}, {(1 - left) / 2, (1 - ahead) / 2},
        {(1 + right) / 2, (1 + behind) / 2});
}

// What moves has no baked shadow: it gets a soft spot on the ground. The parts of one body share theirs.
void SceneDrawing::DrawShadows(const View& view)
{
    _blobs.clear();
    for (const MeshRenderer* renderer : _standing)
    {
        const Vector3 centre = renderer->_shown.bounds.Center(), size = renderer->_shown.bounds.Size();
        const float radius = (size.x + size.z) * 0.3f;
        // Things with a radius of 3 m or more get no spot.
        if (radius < 3)
            _blobs.push_back({{centre.x, renderer->_shown.bounds.min.y, centre.z}, radius});
    }
    // Largest first, so that a body takes in its smaller parts and not the other way round.
    std::sort(_blobs.begin(), _blobs.end(), [](const Blob& a, const Blob& b) { return a.radius > b.radius; });
    _corners.clear();
    for (std::size_t i = 0; i < _blobs.size(); ++i)
    {
        Blob& blob = _blobs[i];
        // A radius of 0 marks a spot that a larger one has already taken in.
        if (blob.radius <= 0)
            continue;
        for (std::size_t k = i + 1; k < _blobs.size(); ++k)
        {
            const Vector3 way = _blobs[k].centre - blob.centre;
            const float apart = std::sqrt(way.x * way.x + way.z * way.z);
            if (_blobs[k].radius <= 0 || apart > blob.radius * 1.2f || std::abs(way.y) > 2)
                continue;
            // The joint spot sits at the lowest point and grows to cover most of the part: radius
            // 0.3 with a part of radius 0.2 at a distance of 0.2 becomes 0.34. Parts later in the
            // list are measured against the grown radius.
            blob.centre.y = std::min(blob.centre.y, _blobs[k].centre.y);
            blob.radius = std::max(blob.radius, apart + _blobs[k].radius * 0.7f);
            _blobs[k].radius = 0;
        }
        // The search starts a little above the lowest point, so that something sunk slightly into
        // the floor still finds it.
        constexpr float above = 0.15f;
        const float fall
            = _static.GetTree().DistanceToHit(blob.centre + Vector3::up * above, -Vector3::up, shadowHeight + above);
        if (fall < 0)
            continue;
        // The higher a thing hangs, the wider and fainter its spot: a fall of 0.75 is a height of
        // 0.6, half of shadowHeight, so the strength is 0.3. Beyond that height the search finds
        // nothing and there is no spot.
        const float height = std::max(fall - above, 0.0f), spread = blob.radius * 1.75f + height * 0.3f;
        // Measured from the start of the search down to the hit, then raised by 12 mm so that the
        // spot does not flicker against the ground.
        const Vector3 ground{blob.centre.x, blob.centre.y + above - fall + 0.012f, blob.centre.z};
        AddShadow(ground, spread, 0.6f * (1 - height / shadowHeight));
    }
    if (_corners.empty())
        return;
    if (_shadow == nullptr)
        _shadow = Assets::Load<Texture>("SoftSpot");
    static const Shader dark{"", Shader::Effect::Unlit, Shader::Blend::Transparent};
    DrawCorners(dark, _shadow.get(), view);
}

// Comes after the solid things, so that the sky is shaded where they left the picture open.
void SceneDrawing::DrawSky(const Camera& camera, const View& view)
{
    if (_sky == nullptr)
    {
        _sky = std::make_unique<GlProgram>(ShaderTexts::skyVertex, ShaderTexts::skyFragment, "");
        _clouds = Assets::Load<Texture>("Clouds");
        _sun = Assets::Load<Texture>("Sun");
    }
    const Atmosphere& air = Atmosphere::Current();
    // Half the height of the picture at one metre ahead. Ahead plus or minus right and up then
    // gives the directions through the picture's corners.
    const float height = std::tan(camera.fieldOfView / 2 / degreesPerRadian);
    // The sky does not use the view's matrix, so the flip has to be made here separately.
    const Vector3 up = view.facing.up * (view.isFlipped ? -height : height);
    const Vector3 right = view.facing.right * (height * camera.GetAspect());
    _sky->Use();
    _sky->Set("right", right.x, right.y, right.z);
    _sky->Set("up", up.x, up.y, up.z);
    _sky->Set("ahead", view.facing.ahead.x, view.facing.ahead.y, view.facing.ahead.z);
    _sky->Set("skyColor", air.sky);
    _sky->Set("horizonColor", air.horizon);
    _sky->Set("groundColor", air.ground);
    _sky->Set("sunWay", view.sunWay);
    _sky->Set("sunColor", view.sunColor);
    // Without the cloud texture a white one is bound in its place, so the amount of clouds is set
    // to 0.
    _sky->Set("cloudy", _clouds != nullptr ? air.clouds : 0, 0, 0);
    _sky->Set("time", view.time);
    _textures.Bind(_clouds.get());
    SetBlend(Shader::Blend::Opaque);
    glDisable(GL_CULL_FACE);
    // What lies at the far end of the depth range equals the cleared depth, and GL_LESS would
    // reject it.
    glDepthFunc(GL_LEQUAL);
    glBindVertexArray(_emptyArray);
    // No vertex data is bound: the shader gets just the vertex number and the grid's size, 24 * 14
    // cells of six corners, 2016 in all.
    constexpr int columns = 24, rows = 14;
    _sky->Set("grid", columns, rows, 0);
    glDrawArrays(GL_TRIANGLES, 0, columns * rows * 6);
    ++figures.drawCalls;
    // Puts a quad that faces the camera one metre from the eye. As it moves along with the eye, it
    // seems endlessly far away.
    const auto add = [&](const Vector3& way, float size, const Color& light)
    { AddQuad(_corners, view.eye + way, view.facing.right * size, view.facing.up * size, light); };
    _corners.clear();
    // The sun's way is the direction its light travels, so its disc lies the opposite way. A black
    // sun is left out.
    if (view.sunColor.r + view.sunColor.g + view.sunColor.b > 0)
        add({-view.sunWay.r, -view.sunWay.g, -view.sunWay.b}, 0.13f, view.sunColor * Color{0.8f, 0.8f, 0.8f, 1});
    // Stars behind the camera are skipped before any corners are made for them.
    if (air.stars > 0)
        for (const Star& star : Stars())
            if (Dot(star.way, view.facing.ahead) > 0)
                add(star.way, star.size, {air.stars * star.light, air.stars * star.light, air.stars * star.light, 1});
    static const Shader glow{"", Shader::Effect::Unlit, Shader::Blend::Additive};
    // The quads are one metre away and would cover the scene. Here their depth is forced to the
    // far end, so they show only where nothing solid was drawn.
    glDepthRange(1, 1); // behind everything
    DrawCorners(glow, _sun.get(), view);
    glDepthRange(0, 1);
    glDepthFunc(GL_LESS);
}

// Draws the scene as one camera sees it into the frame buffer bound by the caller. BeginPicture
// has to have run for this picture; canvases are handed back to the caller through drawCanvas, at
// their turn among the clear things.
void SceneDrawing::Draw(
    const Camera& camera, bool isFlipped, const std::function<void(const DrawLayer&, const Matrix4&)>& drawCanvas)
{
    const View view(camera, isFlipped);
    _prepared.clear();
    FindWalls(camera, view);
    Collect(camera, view);
    glEnable(GL_DEPTH_TEST);
    // A flipped projection reverses the winding on screen; without this, culling would remove the
    // front faces.
    glFrontFace(isFlipped ? GL_CW : GL_CCW);
    if (camera.layers.Has(0))
        DrawWalls(view);
    DrawStatic(camera, view);
    DrawMeshes(_solid, 0, _solid.size(), view);
    if (camera.clear == Camera::Clear::Sky)
        DrawSky(camera, view);
    DrawShadows(view);
    // Walks the sorted list in order and joins only neighbours of the same kind, so that blending
    // from far to near stays right.
    for (std::size_t i = 0; i < _clear.size();)
    {
        const Item& item = _clear[i];
        std::size_t end = i + 1;
        if (item.canvas != nullptr)
        {
            // Turned on again right after the canvas, since what follows in the list has to be
            // hidden by walls as usual.
            if (item.canvas->showsThroughWalls)
                glDisable(GL_DEPTH_TEST);
            drawCanvas(*item.canvas, view.toClip * item.canvas->toWorld);
            glEnable(GL_DEPTH_TEST);
        }
        else if (item.shape != nullptr)
        {
            while (end < _clear.size() && IsAlike(item, _clear[end]))
                ++end;
            DrawShapes(_clear, i, end, view);
        }
        else
        {
            // A renderer marks a mesh item. The whole stretch of meshes goes over at once, even
            // with different materials; DrawMeshes splits it further.
            while (end < _clear.size() && _clear[end].renderer != nullptr)
                ++end;
            DrawMeshes(_clear, i, end, view);
        }
        i = end;
    }
    // Clear things leave depth writing off, and glClear obeys that setting: the depth of the next
    // picture would not be cleared.
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
}
