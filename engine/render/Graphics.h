#pragma once

#include "engine/render/Texture.h"

#include <filesystem>
#include <optional>

// Draws what the running cameras see and the user interface above it. It needs a graphics context: the window's, or an
// off-screen one that is made when the first picture is asked for. A run that asks for none pays nothing.
class Graphics
{
public:
    // Null, with a line in the log, where no context can be had.
    static Graphics* Get();
    static Graphics* Find(); // null as long as nothing was drawn

    virtual ~Graphics() = default;
    virtual void DrawToWindow(int width, int height) = 0; // stretched to that size where the screen has another
    // What the cameras and the user interface show, at the size of the screen.
    virtual std::shared_ptr<Texture> TakePicture() = 0;
    virtual std::shared_ptr<Texture> ReadTarget(const Texture& target) = 0; // what cameras drew into a texture

    struct Figures // of the last picture
    {
        int drawCalls = 0, objects = 0, triangles = 0;
        int batches = 0; // calls that drew several things at once
        double milliseconds = 0;
        std::optional<double> cardMilliseconds; // what the graphics card took, of a picture shortly before
    };
    virtual const Figures& GetFigures() const = 0;
    bool isCardTimed = false; // only then that is known
};

// Writes what the cameras and the user interface show as PNG; false, with a line in the log, when it couldn't.
bool Screenshot(const std::filesystem::path& path);
bool WritePng(const std::filesystem::path& path, const Texture& picture);
