#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"

// A step of a scene's start. It registers itself from its constructor.
struct IProcess
{
    virtual ~IProcess() = default;
    virtual int ProcessPriority() const = 0; // lower runs earlier
    virtual Task<> PreProcess() = 0;
    virtual Task<> Process() = 0;
};

// Runs the preparation of every step, then the main phase of every step, one at a time, by priority; equal ones in the
// order of registration.
class ProcessController : public Implements<IInitializable>
{
public:
    void AddProcess(IProcess& process) { _processes.emplace_back(process); }
    void Initialize() override { Run(); }

    bool IsProcessed() const { return _isProcessed; }
    bool HasFailed() const { return _hasFailed; } // a step broke: the scene will never be ready

private:
    Task<> Run();

    std::vector<Ref<IProcess>> _processes;
    bool _isProcessed = false, _hasFailed = false;
};
