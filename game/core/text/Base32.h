#pragma once

#include <string>

// Texts as Base32 letters (RFC 4648), which the alien glyph font draws.
namespace Base32
{
    std::string EncodeAsBase32String(const std::string& text, bool addPadding);
    std::string DecodeFromBase32String(const std::string& text); // ignores case and padding; skips foreign letters

    // A caption in alien script: letters only, cut to a random length from 10 on. Up to 10 letters it stays whole.
    std::string ToAlienScript(const std::string& caption);
}
