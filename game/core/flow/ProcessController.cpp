#include "game/core/flow/ProcessController.h"

#include "engine/platform/Display.h"
#include "game/data/storage/LocalDataProvider.h"

#include <cxxabi.h>

static std::string ClassName(const IProcess& process)
{
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(process).name(), nullptr, nullptr, &status), std::free);
    return FormattedName(name != nullptr ? name.get() : typeid(process).name());
}

Task<> ProcessController::Run()
{
    _isProcessed = false;
    std::vector<Ref<IProcess>> order = _processes;
    std::stable_sort(order.begin(), order.end(),
        [](const auto& a, const auto& b) { return a->ProcessPriority() < b->ProcessPriority(); });
    try
    {
        {
            const Display::HeldPicture untilCovered;
            for (const Ref<IProcess>& process : order)
            {
                Log::Information("[ProcessController][PreProcess]: " + ClassName(*process));
                co_await process->PreProcess();
            }
        }
        for (const Ref<IProcess>& process : order)
        {
            Log::Information("[ProcessController][Process]: " + ClassName(*process));
            co_await process->Process();
        }
    }
    catch (const std::exception&)
    {
        _hasFailed = true;
        throw;
    }
    _isProcessed = true;
}
