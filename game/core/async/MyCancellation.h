#pragma once

// One-way flag that a routine polls between its steps; a new run takes a new one.
class MyCancellation
{
public:
    void Cancel() { _isCancel = true; }
    bool IsCancel() const { return _isCancel; }

private:
    bool _isCancel = false;
};
