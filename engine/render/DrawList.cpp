#include "engine/render/DrawList.h"

#include "engine/render/Camera.h"

static std::vector<DrawLayer*> layers;

DrawLayer::DrawLayer() { layers.push_back(this); }
DrawLayer::~DrawLayer() { std::erase(layers, this); }

const std::vector<DrawLayer*>& DrawLayer::All()
{
    // Sorted only when needed; the order in which they were made stays.
    const auto isBefore = [](const DrawLayer* a, const DrawLayer* b)
    { return a->order != b->order ? a->order < b->order : a->place < b->place; };
    if (!std::is_sorted(layers.begin(), layers.end(), isBefore))
        std::stable_sort(layers.begin(), layers.end(), isBefore);
    return layers;
}
