/*
 * Compares, writes and reads the two kinds of progress. Write puts a class name beside the values,
 * and SavedProgress::Read picks the kind to make by that name.
 */
#include "game/quests/engine/QuestProgressHolder.h"

// These names stand in saved files: if one changes, records written before are refused as unknown.
static constexpr const char *boolName = "QuestSystem.Progress.BoolProgress",
                            *countName = "QuestSystem.Progress.CountProgress";

bool BoolProgress::Equals(const IProgress& other) const
{
    // The cast gives null for another kind, so different kinds are never equal.
    const auto* same = dynamic_cast<const BoolProgress*>(&other);
    return same != nullptr && same->isCompleted == isCompleted;
}

void BoolProgress::Write(const JsonOut& out) const
{
    out.SetObject();
    out.Member("class").Set(std::string(boolName));
    out.Member("isCompleted").Set(isCompleted);
}

bool CountProgress::Equals(const IProgress& other) const
{
    const auto* same = dynamic_cast<const CountProgress*>(&other);
    return same != nullptr && same->count == count && same->max == max;
}

void CountProgress::Write(const JsonOut& out) const
{
    out.SetObject();
    out.Member("class").Set(std::string(countName));
    out.Member("count").Set(std::int64_t(count));
    out.Member("max").Set(std::int64_t(max));
}

bool SavedProgress::Read(const JsonIn& in)
{
    // A missing member leaves the default. A count of 2 without a max reads as 2 of 0, which is
    // completed.
    const auto field = [&](const char* name, auto& value)
    {
        if (const auto found = in.Member(name))
            Records::Read(*found, value);
    };
    // Cleared first, so a refused value doesn't leave the former object behind.
    object = nullptr;
    if (in.IsNull())
        return true;
    std::string name;
    if (in.IsObject())
        field("class", name);
    if (name == boolName)
    {
        const auto progress = std::make_shared<BoolProgress>();
        field("isCompleted", progress->isCompleted);
        return object = progress, true;
    }
    if (name == countName)
    {
        const auto progress = std::make_shared<CountProgress>();
        field("count", progress->count);
        field("max", progress->max);
        return object = progress, true;
    }
    return in.Report("is no known kind of progress"), false;
}
