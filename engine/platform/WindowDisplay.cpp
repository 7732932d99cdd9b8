/*
 * Keeps the program alive when the connection to the X server breaks, by looking up Xlib's
 * handlers at run time and replacing them with ones that merely set a flag. Under another window
 * system, or where Xlib lacks either function, nothing changes.
 */
#include "engine/platform/WindowDisplay.h"

#include <SDL.h>
#include <SDL_syswm.h> // brings in Xlib, whose names clash with ours: nothing else belongs here
#include <dlfcn.h>

void OutliveDisplay(SDL_Window* window, bool& isLost)
{
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11)
        return;
    using Handler = void (*)(void*, void*);
    using Setter = void (*)(void*, Handler, void*);
    using ErrorSetter = int (*(*)(int (*)(Display*)))(Display*);
    // RTLD_NOLOAD finds Xlib only if it is already loaded, so the handlers go into the copy in
    // use.
    void* library = dlopen("libX11.so.6", RTLD_NOW | RTLD_NOLOAD);
    if (library == nullptr)
        return;
    const auto setError = reinterpret_cast<ErrorSetter>(dlsym(library, "XSetIOErrorHandler"));
    const auto setExit = reinterpret_cast<Setter>(dlsym(library, "XSetIOErrorExitHandler"));
    if (setError != nullptr && setExit != nullptr)
    {
        setError([](Display*) { return 0; }); // the usual one ends the program
        const Handler onExit = [](void*, void* flag) { *static_cast<bool*>(flag) = true; };
        // Xlib keeps the address of isLost, so the flag must outlive the connection.
        setExit(info.info.x11.display, onExit, &isLost);
    }
    dlclose(library);
}
