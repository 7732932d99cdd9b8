#include "engine/base/JsonLines.h"

#include <nlohmann/json.hpp>

#include <set>

namespace
{
    constexpr int deepest = 200; // what lies deeper has no line

    class Walk
    {
    public:
        Walk(const std::string& text, JsonLines& found)
            : _text(text)
            , _found(found)
            , _at(text.starts_with("\xef\xbb\xbf") ? 3 : 0)
        {
        }

        void Visit(const nlohmann::json& value, int depth)
        {
            const char first = Next();
            _found.lines[&value] = _line;
            if (depth > deepest)
                _at = _text.size();
            else if (first == '{')
                VisitMembers(value, depth);
            else if (first == '[')
                VisitList(value, depth);
            else if (first == '"')
                TakeText();
            else
                _at = std::min(_text.find_first_of(",]} \t\r\n/", _at), _text.size());
        }

    private:
        // The next letter that belongs to the document, 0 at its end.
        char Next()
        {
            for (; _at < _text.size(); ++_at)
                if (_text[_at] == '\n')
                    ++_line;
                else if (_text.compare(_at, 2, "//") == 0)
                    _at = std::min(_text.find('\n', _at), _text.size()) - 1;
                else if (_text.compare(_at, 2, "/*") == 0)
                {
                    const std::size_t end = std::min(_text.find("*/", _at + 2), _text.size() - 2) + 1;
                    _line += int(std::count(_text.begin() + long(_at), _text.begin() + long(end), '\n'));
                    _at = end;
                }
                else if (std::string_view(" \t\r").find(_text[_at]) == std::string_view::npos)
                    return _text[_at];
            return 0;
        }
        std::string TakeText() // with its quotes
        {
            const std::size_t begin = _at++;
            while (_at < _text.size() && _text[_at] != '"')
                _at += _text[_at] == '\\' ? 2 : 1;
            return _text.substr(begin, ++_at - begin);
        }
        bool IsMore(char last) // behind an opening bracket, or a value
        {
            const char next = Next();
            _at += next == last || next == ',' ? 1 : 0;
            return next != last && next != 0;
        }

        void VisitMembers(const nlohmann::json& value, int depth)
        {
            std::set<std::string> names;
            for (++_at; IsMore('}');)
            {
                Next();
                const std::string name = nlohmann::json::parse(TakeText()).get<std::string>();
                if (!names.insert(name).second)
                    _found.doubles.emplace_back(_line, name);
                Next();
                ++_at; // the colon
                Visit(value.at(name), depth + 1);
            }
        }
        void VisitList(const nlohmann::json& value, int depth)
        {
            std::size_t index = 0;
            for (++_at; IsMore(']'); ++index)
                Visit(value.at(index), depth + 1);
        }

        const std::string& _text;
        JsonLines& _found;
        std::size_t _at;
        int _line = 1;
    };
}

JsonLines::JsonLines(const std::string& text, const nlohmann::json& root) { Walk(text, *this).Visit(root, 0); }
