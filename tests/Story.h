#pragma once

#include <gtest/gtest.h>

#include <sstream>
#include <string>
#include <vector>

// What happened, in order: a test's objects tell it, the test compares it as one line.
inline std::vector<std::string> story;
inline void Tell(std::string text) { story.push_back(std::move(text)); }
inline std::string Story()
{
    std::string all;
    for (const auto& each : story)
        all += (all.empty() ? "" : " ") + each;
    story.clear();
    return all;
}

// Compares as text, so that counts, flags and names of any type go together.
template <class A, class B>
void Check(const char* what, const A& is, const B& wanted)
{
    std::ostringstream a, b;
    a << is;
    b << wanted;
    EXPECT_EQ(a.str(), b.str()) << what;
}
