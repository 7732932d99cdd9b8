/*
 * Declares a page that shows the collected log by kind, with or without stack traces.
 */
#pragma once

#include "game/devtools/cheats/TabView.h"

class DebugLogReceiverHolder;
class LongText;

// The log since the first of these pages was made.
class CheatLogsTabView : public TabView
{
public:
    void OnWake() override;
    // Picks up what was logged while the page was off.
    void OnEnable() override { UpdateLogsText(); }

private:
    // The new value is not needed: UpdateLogsText reads the state of all four toggles itself.
    void OnSwitch(bool) { UpdateLogsText(); }
    void UpdateLogsText();
    void ClearLogs();
    void Copy();

    std::string _separator = "\n------------------------------\n";
    Ref<Button> _copyToClipBoard; // may be missing
    Ref<Button> _clearLogs;
    Ref<Toggle> _defaultLogs, _warningLogs, _errorLogs, _showStackTrace;
    Ref<LongText> _logs;
    Service<DebugLogReceiverHolder> _debugLogReceiverHolder{this};
    BOOST_DESCRIBE_CLASS(CheatLogsTabView, (TabView), (), (),
        (_separator, _copyToClipBoard, _clearLogs, _defaultLogs, _warningLogs, _errorLogs, _showStackTrace, _logs))
};
