/*
 * Runs a countdown as a coroutine: each round reads the clock, raises the tick with the time left,
 * writes that into the label and waits until the next step is due. A start cancels the countdown
 * before it, so that two never compete for the label. The loop ends when it is cancelled, when the
 * time is out or when the label is gone. Set another clock before the start, or the first round
 * still reads the device's.
 */
#include "game/ui/shell/feedback/UiTimerController.h"

#include "engine/ui/Text.h"

#include <fmt/format.h>

UiTimerController::UiTimerController(Text& timer, std::string format)
    : _timer(timer)
    , _format(std::move(format))
    , _dateTimeNow(&TimeHelper::DeviceDateTime)
{
}

void UiTimerController::SetTimeHelper(TimeHelper& timeHelper)
{
    // Only a reference is kept, so the helper has to outlive this timer.
    _dateTimeNow = [&timeHelper] { return timeHelper.NowDateTime(); };
}

bool UiTimerController::StartTimer(const std::string& endTime, float delay)
{
    DateTime end = TimeHelper::DeviceDateTime();
    const bool isTime = TimeHelper::TryParse(endTime, end);
    StartTimer(end, delay);
    return isTime;
}

void UiTimerController::StartTimer(DateTime endTime, float delay)
{
    StopCountDown();
    _timerStep = TimeLeft(std::int64_t(delay * 1000));
    _finishTime = endTime;
    // The one just cancelled would end the new countdown at once.
    _cancellation = {};
    CountDown(_cancellation);
}

void UiTimerController::StopCountDown()
{
    _cancellation.Cancel();
    _isTimeOut = false;
}

void UiTimerController::Clear()
{
    OnTimerTick = {};
    OnTimeOut = {};
}

void UiTimerController::SetIsTimeOut(bool isTimeOut)
{
    _isTimeOut = isTimeOut;
    if (isTimeOut)
        OnTimeOut.Raise();
}

Task<> UiTimerController::CountDown(Cancellation end)
{
    // A listener may begin anew, or let this timer go.
    const auto isOver = [self = Ref(this), end] { return !self || end.IsCancelled(); };
    while (!isOver() && !_isTimeOut && _timer)
    {
        const DateTime now = _dateTimeNow();
        const TimeLeft left = std::max(_finishTime - now, TimeLeft(0));
        // At exactly the finish the label gets zero, but the time is not out yet: that takes a
        // later look at the clock.
        if (now > _finishTime)
            SetIsTimeOut(true);
        if (!isOver())
            OnTimerTick.Raise(left);
        if (isOver())
            co_return;
        if (_timer)
            _timer->SetText(Format(left, _format));
        if (_timerStep.count() > 0)
            co_await Until([this, next = now + _timerStep] { return _dateTimeNow() >= next; }).Unless(end);
        else
            co_await NextFrame();
    }
}

std::string UiTimerController::Format(TimeLeft time, const std::string& format)
{
    const std::int64_t milliseconds = time.count(), seconds = milliseconds / 1000;
    std::string text;
    for (std::size_t i = 0; i < format.size();)
    {
        const char letter = format[i];
        std::size_t digits = 1;
        while (i + digits < format.size() && format[i + digits] == letter)
            ++digits;
        const auto number = [&](std::int64_t value) { text += fmt::format("{:0{}}", value, digits); };
        // Days have no upper limit, while hours wrap at 24 even if the format shows no days: 26
        // hours as "hh:mm" give "02:00". Parts of a second are cut from three digits: 45
        // milliseconds as "ff" give "04".
        if (letter == 'd')
            number(seconds / 86400);
        else if (letter == 'h')
            number(seconds / 3600 % 24);
        else if (letter == 'm')
            number(seconds / 60 % 60);
        else if (letter == 's')
            number(seconds % 60);
        else if (letter == 'f')
            text += fmt::format("{:03}", milliseconds % 1000).substr(0, digits);
        else
        {
            text += letter == '\\' && i + 1 < format.size() ? format[i + 1] : letter;
            // Equal ordinary letters were counted as a run too, so step by one here and copy each
            // in its own round.
            digits = letter == '\\' ? 2 : 1;
        }
        i += digits;
    }
    return text;
}
