#pragma once

struct SDL_Window;

// When the display goes, Xlib ends the whole program unless somebody asks it not to: from then on a loss sets the flag.
void OutliveDisplay(SDL_Window* window, bool& isLost);
