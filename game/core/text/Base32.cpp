/*
 * Converts between bytes and letters of five bits each, through a bit buffer in which only the
 * lowest `count` bits are still waiting.
 */
#include "game/core/text/Base32.h"

#include "engine/base/Random.h"

namespace
{
    constexpr const char* alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";
    constexpr int shortestCaption = 10;
}

std::string Base32::EncodeAsBase32String(const std::string& text, bool addPadding)
{
    std::string letters;
    unsigned bits = 0;
    int count = 0;
    for (const unsigned char byte : text)
    {
        bits = bits << 8 | byte;
        // At most 4 bits remain after each byte. "f" is 01100110: 01100 gives M, and 110 waits.
        for (count += 8; count >= 5; count -= 5)
            letters += alphabet[bits >> (count - 5) & 31];
    }
    // Fills the rest with zeros on the right: 110 becomes 11000, Y, so "f" ends as "MY", or
    // "MY======" with padding.
    if (count > 0)
        letters += alphabet[bits << (5 - count) & 31];
    while (addPadding && letters.size() % 8 != 0)
        letters += '=';
    return letters;
}

std::string Base32::DecodeFromBase32String(const std::string& text)
{
    std::string bytes;
    unsigned bits = 0;
    int count = 0;
    for (char letter : text)
    {
        letter = char(std::toupper(static_cast<unsigned char>(letter)));
        const int value = letter >= 'A' && letter <= 'Z' ? letter - 'A'
            : letter >= '2' && letter <= '7'             ? letter - '2' + 26
                                                         : -1;
        if (value < 0)
            continue;
        bits = bits << 5 | unsigned(value);
        count += 5;
        // Bits short of a whole byte at the end are dropped: "MY" holds 10 bits and gives back
        // just "f".
        if (count >= 8)
            bytes += char(bits >> (count -= 8));
    }
    return bytes;
}

std::string Base32::ToAlienScript(const std::string& caption)
{
    const std::string letters = EncodeAsBase32String(caption, false);
    // Counts UTF-8 characters by skipping continuation bytes (10xxxxxx). Base32 needs more letters
    // than the caption has characters, so the cut falls within the text.
    const int length = int(std::count_if(
        caption.begin(), caption.end(), [](char byte) { return (static_cast<unsigned char>(byte) & 0xc0) != 0x80; }));
    return length <= shortestCaption ? letters : letters.substr(0, std::size_t(Random::Range(shortestCaption, length)));
}
