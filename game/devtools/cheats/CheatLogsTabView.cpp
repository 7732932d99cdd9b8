/*
 * Joins the kept log items that pass the toggles into one string and hands it to the long text.
 * The string is built anew when a toggle changes, after clearing and when the page is enabled, so
 * a message that arrives in between is not seen until then.
 */
#include "game/devtools/cheats/CheatLogsTabView.h"

#include "engine/platform/Desktop.h"
#include "game/devtools/cheats/DebugLogReceiverHolder.h"
#include "game/devtools/cheats/LongText.h"

REGISTER_COMPONENT(CheatLogsTabView)

void CheatLogsTabView::OnWake()
{
    TabView::OnWake();
    for (const Ref<Toggle>& each : {_defaultLogs, _warningLogs, _errorLogs, _showStackTrace})
        each->changed.Add(this, &CheatLogsTabView::OnSwitch);
    _clearLogs->clicked.Add(this, &CheatLogsTabView::ClearLogs);
    if (_copyToClipBoard)
        _copyToClipBoard->clicked.Add(this, &CheatLogsTabView::Copy);
}

void CheatLogsTabView::UpdateLogsText()
{
    const bool withStackTrace = _showStackTrace->IsOn();
    const auto isShown = [this](LogType type)
    {
        switch (type)
        {
            case LogType::Log:
                return _defaultLogs->IsOn();
            case LogType::Warning:
                return _warningLogs->IsOn();
            case LogType::Error:
            case LogType::Exception:
                return _errorLogs->IsOn();
            // An Assert has no toggle of its own and stays hidden.
            default:
                return false;
        }
    };
    std::string text;
    for (const LogItem& item : _debugLogReceiverHolder->Logs())
        if (isShown(item.Type))
            text += item.GetText(withStackTrace) + _separator;
    _logs->SetText(std::move(text));
}

void CheatLogsTabView::ClearLogs()
{
    // Logs() gives a reference, so this empties the holder's own list and not just the page.
    _debugLogReceiverHolder->Logs().clear();
    UpdateLogsText();
}

void CheatLogsTabView::Copy()
{
    // The holder puts this mark behind each "<" of a message; left in, it would go unseen into the
    // clipboard.
    const std::string invisible = DebugLogReceiverHolder::NoTag;
    std::string text = _logs->GetPlainText();
    // The search goes on at the place of the erased mark, as the text behind it has moved there.
    for (auto place = text.find(invisible); place != text.npos; place = text.find(invisible, place))
        text.erase(place, invisible.size());
    Clipboard::SetText(text);
}
