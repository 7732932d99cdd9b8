/*
 * Holds one off-screen EGL context in file-wide state, and notes whether a window supplies the
 * context instead. A change of window first ends whatever was drawing, so graphics never carry
 * over from one context to the next.
 */
#include "engine/render/gl/GlContext.h"

#include "engine/base/Log.h"

#include <epoxy/egl.h>
#include <epoxy/gl.h>

static EGLDisplay display = EGL_NO_DISPLAY;
static EGLContext context = EGL_NO_CONTEXT;
static bool windowIsThere = false;

bool GlContext::HasWindow() { return windowIsThere; }

void GlContext::SetWindow(bool hasWindow)
{
    // Runs while the old context is still current, since End deletes graphics objects. For a
    // context that is gone, Abandon comes first.
    End();
    windowIsThere = hasWindow;
}

bool GlContext::MakeOffScreen()
{
    // Every failed step ends here, so a half-made display is closed and a later try starts afresh.
    const auto fail = [](const char* what)
    {
        Log::Error(std::string("no pictures: ") + what);
        EndOffScreen();
        return false;
    };
    if (!epoxy_has_egl())
        return fail("libEGL is missing");
    // This platform needs no display server. The extension is asked of no display, because none is
    // open yet.
    if (epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"))
        display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    else
        display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    if (display == EGL_NO_DISPLAY || !eglInitialize(display, nullptr, nullptr))
        return fail("there is no off-screen display");
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_BIT, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_MINOR_VERSION, 3,
        EGL_CONTEXT_OPENGL_PROFILE_MASK, EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT, EGL_NONE};
    EGLConfig configuration = nullptr;
    EGLint count = 0;
    if (!eglBindAPI(EGL_OPENGL_API) || !eglChooseConfig(display, wanted, &configuration, 1, &count))
        return fail("EGL has no OpenGL");
    context = eglCreateContext(display, count > 0 ? configuration : nullptr, EGL_NO_CONTEXT, version);
    // Without a surface there is no default frame buffer, so pictures must be drawn into frame
    // buffer objects.
    if (context == EGL_NO_CONTEXT || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context))
        return fail("there is no OpenGL 3.3");
    return true;
}

void GlContext::EndOffScreen()
{
    if (display == EGL_NO_DISPLAY)
        return;
    // A context that is still current would only be marked for deletion, so it is let go first.
    eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    if (context != EGL_NO_CONTEXT)
        eglDestroyContext(display, context);
    eglTerminate(display);
    display = EGL_NO_DISPLAY;
    context = EGL_NO_CONTEXT;
}
