#pragma once

#include <string>

class JsonIn;

namespace Localisation
{
    void CheckTerm(const JsonIn& in, const std::string& term); // for whoever checks content: reports one without a text
}
