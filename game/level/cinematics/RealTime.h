#pragma once

class SceneObject;
class Timeline;

// For a film that plays while the game stands still: everything that moves in it goes by the real clock.
void PlayInRealTime(SceneObject& film, Timeline& director);
