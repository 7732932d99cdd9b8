/*
 * Shows the game in an SDL window with an OpenGL 3.3 context and turns SDL's events into calls to
 * Input and into signals. Window::Open sets up video, window and context in that order; SdlWindow
 * then joins the frame loop, where TakeInput polls events in the input phase and Draw shows the
 * picture in the draw phase. Take sorts the events and leaves those about the window itself to
 * TakeWindowEvent. A lost display sets a flag from outside; IsLost is asked before polling,
 * drawing and teardown, so that the game can go on without the window.
 */
#include "engine/platform/Window.h"

#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/platform/Display.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/WindowDisplay.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "engine/render/gl/GlContext.h"
#include "engine/ui/Fonts.h"

#include <SDL.h>

namespace
{
    Window* current = nullptr;
    // Lives outside the window because OutliveDisplay hands its address to Xlib, which may write
    // to it at any later time.
    bool isDisplayLost = false;
    constexpr const char* fullScreenPreference = "IsFullScreen";
    constexpr int smallestWidth = 960, smallestHeight = 540; // points: the game's texts are legible down to here

    // SDL ignores it while the window fills the screen.
    void SetSmallestSize(SDL_Window* window) { SDL_SetWindowMinimumSize(window, smallestWidth, smallestHeight); }

    bool IsFullScreenKey(const SDL_KeyboardEvent& event)
    {
        return event.keysym.sym == SDLK_F11 || (event.keysym.sym == SDLK_RETURN && (event.keysym.mod & KMOD_ALT) != 0);
    }

    // Letters, digits and signs go by their place, so that walking lies under the same fingers on every keyboard; all
    // others by what they do, as players swap some of them.
    std::string NameOf(const SDL_Keysym& key)
    {
        // Keys without a character carry SDLK_SCANCODE_MASK in their code, such as F1 or the
        // arrows; Escape and Space fall out by the first comparison. On a French keyboard the key
        // that types Z is thus still "W", while Escape goes by its function.
        const bool isPrinted = key.sym > SDLK_SPACE && key.sym != SDLK_DELETE && (key.sym & SDLK_SCANCODE_MASK) == 0;
        return isPrinted || key.sym == SDLK_UNKNOWN ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
    }

    // Digits stand on their keys even where one types them with Shift, and other scripts beside the Latin letters.
    std::string LabelOf(const std::string& key)
    {
        constexpr SDL_Keycode lastLatin = 0x24F;
        // "W" becomes "Z" on a French keyboard. On a Russian one that key gives U+0446, beyond
        // lastLatin, so the label stays "W"; "5" and longer names such as "Space" stay as they
        // are, too.
        const SDL_Keycode printed = SDL_GetKeyFromScancode(SDL_GetScancodeFromName(key.c_str()));
        const bool isLetter = key.size() == 1 && (key[0] < '0' || key[0] > '9');
        return isLetter && printed > SDLK_SPACE && printed <= lastLatin ? SDL_GetKeyName(printed) : key;
    }

    // Owns the SDL window, the GL context and SDL's video subsystem, and gives all three back in
    // its destructor unless the display is lost.
    class SdlWindow : public Window
    {
    public:
        SdlWindow(SDL_Window* window, SDL_GLContext context)
            : _window(window)
            , _context(context)
        {
            current = this;
            // Cleared before its address is handed on, so that the loss of an earlier display
            // doesn't count against this window.
            isDisplayLost = false;
            OutliveDisplay(window, isDisplayLost);
            GlContext::SetWindow(true);
            Input::SetKeyLabels(LabelOf);
            TakeSize();
            FrameLoop::Current().At(Phase::Input).Add(this, &SdlWindow::TakeInput);
            FrameLoop::Current().At(Phase::Draw).Add(this, &SdlWindow::Draw);
        }
        ~SdlWindow() override
        {
            current = nullptr;
            Input::SetKeyLabels({});
            if (IsLost())
                return; // whoever asks a lost display for anything ends with it
            // The context goes before the window it was made for, and both before the video
            // subsystem.
            GlContext::SetWindow(false);
            SDL_GL_DeleteContext(_context);
            SDL_DestroyWindow(_window);
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
        }
        void SetTitle(const std::string& title) override { SDL_SetWindowTitle(_window, title.c_str()); }
        void SetFullScreen(bool isFullScreen) override
        {
            // Without this, a second call in full screen would remember the size of the screen as
            // that of the window.
            if (isFullScreen == IsFullScreen())
                return;
            SDL_Rect screen;
            if (isFullScreen && SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(_window), &screen) == 0)
            {
                // Has to be read before the window grows, as leaving full screen restores this
                // size.
                SDL_GetWindowSize(_window, &_windowedWidth, &_windowedHeight);
                // Where no window manager runs nobody else makes it that large.
                SDL_SetWindowPosition(_window, screen.x, screen.y);
                SDL_SetWindowSize(_window, screen.w, screen.h);
            }
            SDL_SetWindowFullscreen(_window, isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
            // Repeated after each switch, since a call made in full screen has no effect.
            SetSmallestSize(_window);
            // The width is still 0 when no windowed size was remembered, for example when full
            // screen came through SetResolution; SDL's own choice of size then stands.
            if (isFullScreen || _windowedWidth == 0)
                return;
            SDL_SetWindowSize(_window, _windowedWidth, _windowedHeight);
            SDL_SetWindowPosition(_window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
        }
        void SetResolution(int width, int height, bool isFullScreen) override
        {
            // Zero for format and refresh rate leaves both to SDL. It returns null when all modes
            // of the display are smaller than wanted; the window's display mode then stays as it
            // was.
            SDL_DisplayMode wanted = {0, width, height, 0, nullptr}, nearest;
            if (isFullScreen
                && SDL_GetClosestDisplayMode(SDL_GetWindowDisplayIndex(_window), &wanted, &nearest) != nullptr)
                SDL_SetWindowDisplayMode(_window, &nearest);
            // Unlike SetFullScreen, which keeps the desktop's resolution, this flag lets SDL
            // change the mode of the display.
            SDL_SetWindowFullscreen(_window, isFullScreen ? SDL_WINDOW_FULLSCREEN : 0);
            SetSmallestSize(_window);
            if (!isFullScreen)
                SDL_SetWindowSize(_window, width, height);
        }

        void TakeEvents() override
        {
            // SDL is told only when the lock has changed. This comes before polling because Take
            // chooses by _isCursorLocked how to read mouse movement.
            if (const bool isLocked = Input::IsCursorLocked(); std::exchange(_isCursorLocked, isLocked) != isLocked)
                SDL_SetRelativeMouseMode(_isCursorLocked ? SDL_TRUE : SDL_FALSE);
            SDL_Event event;
            while (SDL_PollEvent(&event))
                Log::Guard([&] { Take(event); });
        }

    private:
        void Take(const SDL_Event& event);
        void TakeWindowEvent(const SDL_WindowEvent& event);
        // SDL_WINDOW_FULLSCREEN_DESKTOP contains this bit, so both kinds of full screen count.
        bool IsFullScreen() const { return (SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN) != 0; }
        // Keeps the player's choice for the next start; SetFullScreen alone stores nothing. The
        // stored value is the new state, so 0 when the window was filling the screen before.
        void SwitchFullScreen()
        {
            const bool isFullScreen = IsFullScreen();
            SetFullScreen(!isFullScreen);
            Preferences::SetInt(fullScreenPreference, isFullScreen ? 0 : 1);
        }
        void TakeSize()
        {
            // A screen that was set to another size than the window's keeps it.
            const bool follows = _width == 0 || (Screen::GetWidth() == _width && Screen::GetHeight() == _height);
            // Comes after the comparison above, which needs the old size. Pixels may outnumber
            // points: on a high-density display a window of 1280 × 720 points can have 2560 × 1440
            // pixels.
            SDL_GL_GetDrawableSize(_window, &_width, &_height);
            if (follows)
                Screen::SetSize(_width, _height);
        }
        void TakeInput()
        {
            if (!IsLost())
                TakeEvents();
        }
        // From SDL's points, the origin at the upper left.
        Vector2 ToPixels(float x, float y) const
        {
            // With a window of 1280 × 720 points and a screen of 2560 × 1440 pixels, (320, 180)
            // becomes (640, 1080). The lower bound of 1 prevents a division by zero.
            int width = 0, height = 0;
            SDL_GetWindowSize(_window, &width, &height);
            return {x * float(Screen::GetWidth()) / float(std::max(width, 1)),
                float(Screen::GetHeight()) * (1 - y / float(std::max(height, 1)))};
        }
        // Runs in the draw phase and also from TakeWindowEvent when the window is uncovered. While
        // the picture is held, even the swap is left out, so what is on display stays.
        void Draw()
        {
            if (_isMinimized || IsLost() || Display::IsPictureHeld())
                return;
            if (Graphics* graphics = Graphics::Get())
                graphics->DrawToWindow(_width, _height);
            SDL_GL_SwapWindow(_window);
        }

        int _width = 0, _height = 0; // pixels
        int _windowedWidth = 0, _windowedHeight = 0; // points, from before it filled the screen
        // Tells that the loss was already dealt with, whereas isDisplayLost only tells that it
        // happened.
        bool _isLost = false;
        // The game goes on without a window; pictures come from an off-screen context then.
        bool IsLost()
        {
            // The first call after the loss logs it and lets go of the context; later ones just
            // return true. Ask this before handing the window to SDL, as the flag can change
            // between any two frames.
            if (isDisplayLost && !std::exchange(_isLost, true))
            {
                Log::Error("the display is lost: the game goes on without a window");
                SDL_GL_MakeCurrent(_window, nullptr);
                GlContext::Abandon();
            }
            return _isLost;
        }

        SDL_Window* _window;
        SDL_GLContext _context;
        bool _isMinimized = false, _isCursorLocked = false;
    };

    void SdlWindow::Take(const SDL_Event& event)
    {
        // Keeps fingers apart from the mouse by giving them 1 to 1000: id 2345 becomes 346.
        const auto finger = [](SDL_FingerID id) { return int(id % 1000) + 1; }; // 0 is the mouse
        const Vector2 size{float(Screen::GetWidth()), float(Screen::GetHeight())};
        // SDL gives a finger's place as fractions of the window from the upper left. On a screen
        // of 1280 × 720, (0.25, 0.25) becomes (320, 540), counted from below.
        const auto touch = [&] { return Vector2{event.tfinger.x, 1 - event.tfinger.y} * size; };
        switch (event.type)
        {
            case SDL_QUIT:
                return closed.Raise();
            case SDL_WINDOWEVENT:
                return TakeWindowEvent(event.window);
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                // SDL also reports touches as mouse events. The finger events below handle them
                // already, so without this a touch would count twice.
                if (event.button.which == SDL_TOUCH_MOUSEID)
                    return;
                // The left button acts as a pointer and needs its place; the others go to Input as
                // keys.
                if (event.button.button == SDL_BUTTON_LEFT)
                {
                    Input::MouseButton(
                        event.type == SDL_MOUSEBUTTONDOWN, ToPixels(float(event.button.x), float(event.button.y)));
                }
                else
                    Input::Key(event.button.button == SDL_BUTTON_RIGHT ? "Mouse Right" : "Mouse Middle",
                        event.type == SDL_MOUSEBUTTONDOWN);
                return;
            case SDL_MOUSEMOTION:
                if (event.motion.which == SDL_TOUCH_MOUSEID)
                    return;
                // A locked cursor has no useful place, so the movement itself is passed on, with y
                // turned to point up.
                if (_isCursorLocked)
                    return Input::CursorMove({float(event.motion.xrel), float(-event.motion.yrel)});
                return Input::PointerMove(0, ToPixels(float(event.motion.x), float(event.motion.y)));
            case SDL_MOUSEWHEEL:
                return Input::Wheel(event.wheel.preciseY);
            case SDL_FINGERDOWN:
                return Input::PointerDown(finger(event.tfinger.fingerId), touch());
            case SDL_FINGERMOTION:
                return Input::PointerMove(finger(event.tfinger.fingerId), touch());
            case SDL_FINGERUP:
                return Input::PointerUp(finger(event.tfinger.fingerId), touch());
            case SDL_KEYDOWN:
                // A held key switches once: its repeats are swallowed here and don't reach Input
                // as key presses either.
                if (IsFullScreenKey(event.key))
                    return event.key.repeat == 0 ? SwitchFullScreen() : void();
                [[fallthrough]];
            case SDL_KEYUP:
                return Input::Key(NameOf(event.key.keysym), event.type == SDL_KEYDOWN, event.key.repeat != 0);
            case SDL_KEYMAPCHANGED:
                return Fonts::PaintAnew(); // texts name keys
            case SDL_TEXTINPUT:
                return Input::Text(event.text.text);
            default:
                return;
        }
    }

    void SdlWindow::TakeWindowEvent(const SDL_WindowEvent& event)
    {
        switch (event.event)
        {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
                return TakeSize();
            case SDL_WINDOWEVENT_EXPOSED: // something else lay above it; a paused game draws no frames
                return Draw();
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                return focused.Raise(true);
            case SDL_WINDOWEVENT_FOCUS_LOST:
                return focused.Raise(false);
            case SDL_WINDOWEVENT_MINIMIZED:
                _isMinimized = true;
                return minimized.Raise(true);
            case SDL_WINDOWEVENT_RESTORED:
                // SDL also sends this when a maximized window gets its old size back; the signal
                // is raised only after a real minimizing.
                if (std::exchange(_isMinimized, false))
                    minimized.Raise(false);
                return;
            default:
                return;
        }
    }
}

Window* Window::Current() { return current; }

std::unique_ptr<Window> Window::Open(const std::string& title, bool mayFillScreen)
{
    // Reads SDL's error before shutting video down. Whatever was created until then has to be
    // destroyed before this is called.
    const auto fail = [](const char* what)
    {
        Log::Error(std::string(what) + ": " + SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    };
    // SDL expects this from a program that brings its own main instead of SDL_main.
    SDL_SetMainReady();
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return fail("there is no display");
    // SDL has stand-ins that show nothing.
    if (const std::string driver = SDL_GetCurrentVideoDriver(); driver == "offscreen" || driver == "dummy")
        return fail("there is no display");
    // SDL applies these attributes when it creates the window and the context, so they have to be
    // set before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 1280, 720,
        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
    if (window == nullptr)
        return fail("no window");
    const SDL_GLContext context = SDL_GL_CreateContext(window);
    if (context == nullptr)
    {
        SDL_DestroyWindow(window);
        return fail("the window can't show OpenGL 3.3");
    }
    SetSmallestSize(window);
    SDL_GL_SetSwapInterval(1);
    auto opened = std::make_unique<SdlWindow>(window, context);
    // Done while the window is still hidden, so the player doesn't see it grow; the 1280 × 720 it
    // has now is remembered for leaving full screen.
    if (mayFillScreen && Preferences::GetInt(fullScreenPreference, 1) != 0)
        opened->SetFullScreen(true);
    SDL_ShowWindow(window);
    return opened;
}
