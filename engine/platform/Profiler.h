#pragma once

#include "engine/base/Object.h"

#include <cstdint>
#include <string>
#include <vector>

// What the running game costs, for displays of its developers.
namespace Profiler
{
    enum class Category
    {
        Memory,
        Render
    };
    enum class Unit
    {
        Bytes,
        Count
    };
    struct Counter
    {
        Category category;
        std::string name;
        Unit unit;
        std::int64_t (*read)();
    };
    const std::vector<Counter>& GetCounters();
    std::string NameOf(Category category);
    std::string NameOf(Unit unit);

    // Keeps a counter's values at the ends of the last frames, as many as it has room for; an unknown one stays at 0.
    class Recorder : public Object
    {
    public:
        void Start(Category category, const std::string& name, std::size_t capacity = 1);
        void Stop(); // and forgets them
        std::int64_t GetLastValue() const { return _values.empty() ? 0 : _values.back(); }
        const std::vector<std::int64_t>& GetValues() const { return _values; } // the oldest first
        std::size_t GetCapacity() const { return _capacity; }

    private:
        void Take();
        const Counter* _counter = nullptr;
        std::size_t _capacity = 0;
        std::vector<std::int64_t> _values;
    };

    struct FrameTiming // milliseconds
    {
        double cpuFrameTime = 0; // without waiting for the screen
        double gpuFrameTime = 0; // 0 where nothing is drawn
    };
    // Measures frames from its first frame on, as long as it lives.
    class FrameTimings : public Object
    {
    public:
        FrameTimings();
        ~FrameTimings() override;
        bool GetLatest(FrameTiming& timing) const; // false: none yet

    private:
        void Begin();
        void End();
        double _began = -1, _took = -1; // milliseconds
    };
}
