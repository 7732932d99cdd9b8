#pragma once

// A thing of the level that works only while a quest wants it to: the stove, the portal's panel.
struct IViewWorker
{
    virtual ~IViewWorker() = default;
    virtual void StartWork() = 0;
    virtual void StopWork() = 0;
};
