#include "engine/input/Input.h"

void Input::PointerDown(int, Vector2) {}
void Input::PointerMove(int, Vector2) {}
void Input::PointerUp(int, Vector2) {}
void Input::Key(const std::string&, bool) {}
void Input::Wheel(float) {}
void Input::Text(const std::string&) {}
