#pragma once

#include "engine/scene/Assets.h"
#include "engine/ui/Canvas.h"
#include "game/ui/framework/WindowTypeName.h"

// How a window is stacked, blocked, fitted to the screen and vetted. A view lists single values.
enum class WindowAttribute
{
    None = 1,
    Modal = 2, // blocks the open windows below it, down to the next modal one
    IgnoreSort = 4, // lies at its own order, and no other window reckons with it
    IphoneXAdapt = 8, // keeps clear of the cut-outs at the sides of the screen
    InternetDependable = 16,
    AsTransient = 32, // may be open several times at once
    OpenWithSingleTouch = 64,
    PromptMessage = 128, // waits while a tutorial, cinematic or mini-game holds the screen
    Aside = 256 // never counts as the top window: it stays open beside all others
};
BOOST_DESCRIBE_ENUM(WindowAttribute, None, Modal, IgnoreSort, IphoneXAdapt, InternetDependable, AsTransient,
    OpenWithSingleTouch, PromptMessage, Aside)
using WindowAttributes = std::vector<WindowAttribute>;

inline bool Contains(const WindowAttributes& attributes, WindowAttribute wanted)
{
    return std::find(attributes.begin(), attributes.end(), wanted) != attributes.end();
}

enum class CanvasAlignmentType
{
    Undefined = 0,
    PreferWidth = 10,
    PreferHeight = 20,
    Custom = 30 // its canvas stays as the canvas template has it until the window is shown
};
BOOST_DESCRIBE_ENUM(CanvasAlignmentType, Undefined, PreferWidth, PreferHeight, Custom)

// How the canvas of one window scales and lies.
struct WindowCanvasConfig
{
    Vector2 ReferenceResolution{1920, 1080};
    CanvasMode RenderMode = CanvasMode::Overlay;
    ::ScreenMatchMode ScreenMatchMode = ::ScreenMatchMode::MatchWidthOrHeight;
    float Match = 1; // 0: the width counts, 1: the height
    int OrderRange = 1; // above the topmost window
    int PixelsPerUnit = 100;
    CanvasAlignmentType AlignmentType = CanvasAlignmentType::PreferHeight;
};
BOOST_DESCRIBE_STRUCT(WindowCanvasConfig, (),
    (ReferenceResolution, RenderMode, ScreenMatchMode, Match, OrderRange, PixelsPerUnit, AlignmentType))

// Which template serves a window type.
struct WindowConfig
{
    WindowType Type{};
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(WindowConfig, (), (Type, Name))

struct IWindowConfigHolder
{
    virtual ~IWindowConfigHolder() = default;
    virtual const std::vector<WindowConfig>& WindowConfigs() const = 0;
};

// A list of windows that scenes share: content/settings/windows. A type stands in one list of a scene only.
class WindowPoolConfig : public Asset, public IWindowConfigHolder
{
public:
    const std::vector<WindowConfig>& WindowConfigs() const override { return _windowConfigs; }

private:
    std::vector<WindowConfig> _windowConfigs;
    BOOST_DESCRIBE_CLASS(WindowPoolConfig, (), (), (), (_windowConfigs))
};
