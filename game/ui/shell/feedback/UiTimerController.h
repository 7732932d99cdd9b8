#pragma once

#include "game/core/time/TimeHelper.h"

class Text;

// Counts down to a moment and writes the time left into a label. It raises its events from inside StartTimer, too: for
// a moment that has passed it times out there.
class UiTimerController : public Object
{
public:
    using TimeLeft = std::chrono::milliseconds;
    static constexpr const char* DefaultFormat = "dd\\D\\ hh\\H\\ mm\\M"; // 02D 05H 07M

    explicit UiTimerController(Text& timer, std::string format = DefaultFormat);
    void SetTimeHelper(TimeHelper& timeHelper); // the game's clock instead of the device's

    // "dd.MM.yyyy", with " HH:mm" or without. False: no such text, and the time is up.
    bool StartTimer(const std::string& endTime, float delay);
    void StartTimer(DateTime endTime, float delay); // seconds between two updates; 0: every frame
    void StopCountDown(); // the label keeps its text
    void Clear(); // forgets all listeners
    bool IsTimeOut() const { return _isTimeOut; }
    void SetIsTimeOut(bool isTimeOut);

    // d, h, m, s and f (parts of a second), each at least as many digits as there are letters; a letter behind a
    // backslash stands for itself.
    static std::string Format(TimeLeft time, const std::string& format);

    Signal<TimeLeft> OnTimerTick;
    Signal<> OnTimeOut;

private:
    Task<> CountDown(Cancellation end);

    Ref<Text> _timer;
    std::string _format;
    std::function<DateTime()> _dateTimeNow;
    TimeLeft _timerStep{1000};
    DateTime _finishTime;
    bool _isTimeOut = false;
    Cancellation _cancellation;
};
