#pragma once

#include <string>

// Small settings of this installation, whole numbers and texts by key, in one file that is rewritten when they change.
// Setters tell whether the file holds the change; what it could not take is written with the next one.
namespace Preferences
{
    int GetInt(const std::string& key, int otherwise = 0);
    bool SetInt(const std::string& key, int value);
    std::string GetText(const std::string& key, const std::string& otherwise = {});
    bool SetText(const std::string& key, const std::string& value);
    bool Has(const std::string& key);
    bool Delete(const std::string& key);
    bool DeleteAll();
    void Reload(); // after the persistent folder has changed
}
