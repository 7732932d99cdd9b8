/*
 * Turns cameras and drawing layers into a finished picture, shown in the window or read back as a
 * texture. Both ways go through Draw: cameras with a target texture first, then those of the
 * screen, perhaps in a smaller buffer that is stretched, then the overlays at full size. One
 * shared object is made on first demand and lives until GlContext::End deletes it. Its destructors
 * call OpenGL, so the context must still be current then.
 */
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "engine/render/gl/FlatDrawing.h"
#include "engine/render/gl/GlContext.h"
#include "engine/render/gl/SceneDrawing.h"

#include <chrono>
#include <epoxy/gl.h>

namespace
{
    // A picture that isn't shown yet.
    class FrameBuffer
    {
    public:
        // OpenGL ignores the name 0, so a buffer that was never prepared can be destroyed too.
        ~FrameBuffer()
        {
            glDeleteFramebuffers(1, &_id);
            glDeleteRenderbuffers(2, _buffers);
        }
        unsigned Prepare(int width, int height); // to be drawn into
        void CopyTo(unsigned target, int width, int height) const; // stretched

    private:
        unsigned _id = 0, _buffers[2] = {};
        int _width = 0, _height = 0;
    };

    class GlGraphics : public Graphics
    {
    public:
        ~GlGraphics() override
        {
            if (_timers[0] != 0)
                glDeleteQueries(timerCount, _timers);
        }
        void DrawToWindow(int width, int height) override;
        std::shared_ptr<Texture> TakePicture() override;
        std::shared_ptr<Texture> ReadTarget(const Texture& target) override;
        const Figures& GetFigures() const override { return _scene.figures; }

    private:
        void Draw(unsigned screen);
        void DrawWorld(unsigned screen);
        void DrawCamera(const Camera& camera, unsigned frameBuffer, int width, int height, bool isFirst);
        void DrawCanvas(const DrawLayer& canvas, const Matrix4& toClip) { _calls += _flat.Draw(canvas.list, toClip); }
        void DrawCanvasesOf(const Camera& camera);
        static std::shared_ptr<Texture> Read(int width, int height, bool isFlipped);
        void BeginTimer();

        // Stands before the two drawings that are built with it: members are destroyed in reverse
        // order, so the textures go last.
        GlTextures _textures;
        SceneDrawing _scene{_textures};
        FlatDrawing _flat{_textures};
        FrameBuffer _picture, _world; // the whole screen without a window; what cameras see, in fewer pixels
        int _calls = 0;
        long _pictures = 0;
        static constexpr int timerCount = 4; // the card is some pictures behind
        unsigned _timers[timerCount] = {};
        // Timers begun so far; the remainder by timerCount picks the slot, so number 5 uses slot
        // 1.
        long _timed = 0;
        // Empty until the first result arrives. It keeps the last known time when a newer one
        // isn't ready.
        std::optional<double> _cardMilliseconds;
    };

    // Takes pixels from the lower left to the range -1 to 1, stored column by column: with a width
    // of 800, x = 600 becomes 600 * 2 / 800 - 1 = 0.5. Points with z = 0 all land at `depth`.
    Matrix4 PixelsToClip(Vector2 size, float depth)
    {
        return {{2 / size.x, 0, 0, 0, 0, 2 / size.y, 0, 0, 0, 0, 1, 0, -1, -1, depth, 1}};
    }

    // Never waits: a timer is read when its turn comes again.
    void GlGraphics::BeginTimer()
    {
        if (_timers[0] == 0)
            glGenQueries(timerCount, _timers);
        const unsigned timer = _timers[_timed % timerCount];
        GLint isReady = 0;
        // In the first round the slots have never been begun and hold nothing to ask for. Later, a
        // slot holds the time of four timed pictures ago; if that still isn't ready, it is given
        // up and the slot is used again.
        if (_timed >= timerCount)
            glGetQueryObjectiv(timer, GL_QUERY_RESULT_AVAILABLE, &isReady);
        if (isReady != 0)
        {
            GLuint64 nanoseconds = 0;
            glGetQueryObjectui64v(timer, GL_QUERY_RESULT, &nanoseconds);
            _cardMilliseconds = double(nanoseconds) / 1e6;
        }
        glBeginQuery(GL_TIME_ELAPSED, timer);
        ++_timed;
    }

    void GlGraphics::Draw(unsigned screen)
    {
        const auto start = std::chrono::steady_clock::now();
        // Copied, so that the query's begin and end stay paired even if the setting changes while
        // drawing.
        const bool isTimed = isCardTimed;
        if (isTimed)
            BeginTimer();
        _scene.BeginPicture();
        _calls = 0;
        DrawWorld(screen);
        // DrawWorld leaves other buffers and viewports set. Overlays come after the stretching, so
        // they keep the full resolution at a low world scale.
        glBindFramebuffer(GL_FRAMEBUFFER, screen);
        glViewport(0, 0, Screen::GetWidth(), Screen::GetHeight());
        glDisable(GL_DEPTH_TEST);
        const Matrix4 toClip = PixelsToClip({float(Screen::GetWidth()), float(Screen::GetHeight())}, 0);
        for (const DrawLayer* layer : DrawLayer::All())
            if (layer->isVisible && layer->space == DrawLayer::Space::Overlay)
                DrawCanvas(*layer, toClip);
        // The search walks through all entries, so it is made once in 64 pictures. Until then the
        // card may still hold what belonged to assets that are gone.
        if (++_pictures % 64 == 0)
        {
            _textures.FreeUnused();
            _scene.FreeUnused();
        }
        if (isTimed)
            glEndQuery(GL_TIME_ELAPSED);
        _scene.figures.cardMilliseconds = _cardMilliseconds;
        // _calls has gathered the canvases drawn within cameras as well as the overlays.
        _scene.figures.drawCalls += _calls;
        // This is the time spent giving orders; the card may still be at work, so its own time is
        // measured apart.
        _scene.figures.milliseconds
            = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }

    void GlGraphics::DrawWorld(unsigned screen)
    {
        const std::vector<Camera*> cameras = Camera::All();
        // Targets come first, so that cameras of the screen can show them as drawn in this same
        // picture. Passing true makes each of these cameras clear its target, whatever its clear
        // setting says.
        for (const Camera* camera : cameras)
            if (const auto& target = camera->target)
                DrawCamera(*camera, _textures.FrameBufferOf(*target), target->width, target->height, true);
        const int width = Screen::GetWidth(), height = Screen::GetHeight();
        const float scale = Screen::GetWorldScale();
        // At least one pixel each way. A scale of 0.5 turns 1281 by 720 into 640 by 360.
        const int fewer = std::max(int(float(width) * scale), 1), lower = std::max(int(float(height) * scale), 1);
        const unsigned frameBuffer = scale < 1 ? _world.Prepare(fewer, lower) : screen;
        bool isFirst = true;
        for (const Camera* camera : cameras)
            if (camera->target == nullptr)
                DrawCamera(*camera, frameBuffer, fewer, lower, std::exchange(isFirst, false));
        // Still true when no camera drew to the screen. Without this clear, an older picture would
        // remain under the overlays.
        if (isFirst)
        {
            glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
            glClearColor(0, 0, 0, 1);
            glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        }
        if (scale < 1)
            _world.CopyTo(screen, width, height);
    }

    void GlGraphics::DrawCamera(const Camera& camera, unsigned frameBuffer, int width, int height, bool isFirst)
    {
        const bool isTarget = camera.target != nullptr;
        glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
        int left = 0, bottom = 0, right = width, top = height;
        if (camera.viewport.size() == 4)
        {
            left = int(camera.viewport[0] * float(width));
            bottom = int(camera.viewport[1] * float(height));
            right = left + int(camera.viewport[2] * float(width));
            top = bottom + int(camera.viewport[3] * float(height));
            // The pair holds copies, so both results come from the old values: in a height of 100,
            // rows 0 to 25 become 75 to 100.
            if (isTarget) // its rows stand upside down
                std::tie(bottom, top) = std::pair(height - top, height - bottom);
        }
        glViewport(left, bottom, std::max(right - left, 1), std::max(top - bottom, 1));
        // glClear obeys the scissor but not the viewport; without it, a camera in one corner would
        // wipe the whole picture. An empty scissor lets a camera of no size change nothing.
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, bottom, std::max(right - left, 0), std::max(top - bottom, 0));
        const Color& back = camera.background;
        glClearColor(back.r, back.g, back.b, back.a);
        // While depth writes are off, glClear leaves the depth as it is.
        glDepthMask(GL_TRUE);
        // The first camera clears both, since the buffer still holds an older picture. After it,
        // Depth keeps the colours and Nothing keeps colours and depth.
        const bool keepsColors = camera.clear == Camera::Clear::Depth || camera.clear == Camera::Clear::Nothing;
        const bool keepsDepth = camera.clear == Camera::Clear::Nothing && !isFirst;
        glClear((keepsColors && !isFirst ? 0 : GL_COLOR_BUFFER_BIT) | (keepsDepth ? 0 : GL_DEPTH_BUFFER_BIT));
        _scene.Draw(
            camera, isTarget, [&](const DrawLayer& canvas, const Matrix4& toClip) { DrawCanvas(canvas, toClip); });
        DrawCanvasesOf(camera);
        // Left on, it would also cut the overlays, later clears and the stretched copy.
        glDisable(GL_SCISSOR_TEST);
    }

    void GlGraphics::DrawCanvasesOf(const Camera& camera)
    {
        for (const DrawLayer* layer : DrawLayer::All())
        {
            if (!layer->isVisible || layer->space != DrawLayer::Space::Camera)
                continue;
            // A layer without a camera belongs to the main one.
            if ((layer->camera ? layer->camera.Get() : Camera::Main()) != &camera)
                continue;
            float depth = -1;
            // Without a distance the layer lies on the near plane and isn't tested, so the world
            // can't hide it. With one, it gets the depth of a point straight ahead, z divided by
            // w: for m[10] = 2, m[14] = -3, m[11] = 1 and m[15] = 0, a distance of 1.5 gives 0.
            // The clamp keeps it between the clip planes.
            if (layer->distance > 0)
            {
                const Matrix4 projection = camera.GetProjection();
                const float ahead = std::clamp(layer->distance, camera.nearDistance, camera.farDistance);
                depth = (projection.m[10] * ahead + projection.m[14]) / (projection.m[11] * ahead + projection.m[15]);
            }
            (layer->distance > 0 ? glEnable : glDisable)(GL_DEPTH_TEST);
            Matrix4 toClip = PixelsToClip(camera.GetPixelSize(), depth);
            // These four elements make up clip y, the shift included. Negating them turns the
            // canvas over, to match the upside-down rows of a target.
            if (camera.target != nullptr)
                for (const int i : {1, 5, 9, 13})
                    toClip.m[i] = -toClip.m[i];
            DrawCanvas(*layer, toClip);
        }
    }

    std::shared_ptr<Texture> GlGraphics::Read(int width, int height, bool isFlipped)
    {
        auto picture = std::make_shared<Texture>(width, height);
        const std::size_t row = std::size_t(width) * 4;
        std::vector<std::uint8_t> rows(row * std::size_t(height));
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
        // OpenGL hands over the lowest row first, so for a height of 3 the rows are taken as 2, 1,
        // 0. A target was drawn upside down, and its rows already stand in the right order.
        for (int y = 0; y < height; ++y)
            std::copy_n(rows.begin() + long(std::size_t(isFlipped ? y : height - 1 - y) * row), row,
                picture->pixels.begin() + long(std::size_t(y) * row));
        return picture;
    }

    unsigned FrameBuffer::Prepare(int width, int height)
    {
        if (_id == 0)
        {
            glGenFramebuffers(1, &_id);
            glGenRenderbuffers(2, _buffers);
        }
        // New storage is made only for a new size, so this is cheap to call for each picture. On
        // this path nothing gets bound; callers bind the returned buffer themselves.
        if (_width == width && _height == height)
            return _id;
        _width = width;
        _height = height;
        glBindFramebuffer(GL_FRAMEBUFFER, _id);
        const GLenum formats[] = {GL_RGBA8, GL_DEPTH_COMPONENT24};
        const GLenum places[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
        for (int i = 0; i < 2; ++i)
        {
            glBindRenderbuffer(GL_RENDERBUFFER, _buffers[i]);
            glRenderbufferStorage(GL_RENDERBUFFER, formats[i], width, height);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, places[i], GL_RENDERBUFFER, _buffers[i]);
        }
        return _id;
    }

    void FrameBuffer::CopyTo(unsigned target, int width, int height) const
    {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, _id);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target);
        // Smooth stretching is allowed because only colour is copied; with depth, OpenGL accepts
        // nothing but GL_NEAREST.
        glBlitFramebuffer(0, 0, _width, _height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
        glBindFramebuffer(GL_FRAMEBUFFER, target);
    }

    void GlGraphics::DrawToWindow(int width, int height)
    {
        // Frame buffer 0 is the window's own. A window of another size gets a picture of the
        // screen's size, stretched to fit.
        if (width == Screen::GetWidth() && height == Screen::GetHeight())
            return Draw(0);
        Draw(_picture.Prepare(Screen::GetWidth(), Screen::GetHeight()));
        _picture.CopyTo(0, width, height);
    }

    std::shared_ptr<Texture> GlGraphics::TakePicture()
    {
        const int width = Screen::GetWidth(), height = Screen::GetHeight();
        Draw(_picture.Prepare(width, height));
        // Reads from the buffer that Draw left bound, so nothing may bind another in between.
        auto picture = Read(width, height, false);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        return picture;
    }

    std::shared_ptr<Texture> GlGraphics::ReadTarget(const Texture& target)
    {
        // Draws no camera: the result is what was last drawn into the target, or transparent black
        // if its frame buffer is made only now.
        glBindFramebuffer(GL_FRAMEBUFFER, _textures.FrameBufferOf(target));
        auto picture = Read(target.width, target.height, true);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        return picture;
    }

    Graphics* current = nullptr; // not freed at the end of the run: its context may be gone by then
    // Spares later calls another try, and another line in the log, until End clears it.
    bool hasFailed = false;
}

Graphics* Graphics::Get()
{
    if (current == nullptr && !hasFailed)
    {
        if (GlContext::HasWindow() || GlContext::MakeOffScreen())
            current = new GlGraphics;
        hasFailed = current == nullptr;
    }
    return current;
}

Graphics* Graphics::Find() { return current; }

void GlContext::Abandon()
{
    current = nullptr; // what it held went with the context
    // SetWindow calls End, which would delete the graphics without a context if `current` were
    // still set.
    SetWindow(false);
}

void GlContext::End()
{
    // The graphics go first, since their destructors need the context that the next line may
    // destroy.
    delete std::exchange(current, nullptr);
    EndOffScreen();
    hasFailed = false;
}
