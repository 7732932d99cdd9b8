#include "engine/scene/ObjectLayers.h"

#include "engine/scene/ContentCheck.h"

namespace
{
    struct LayerTable
    {
        std::vector<std::string> names;
        std::vector<std::vector<std::string>> apart; // pairs of layers that pass through each other
    };
    BOOST_DESCRIBE_STRUCT(LayerTable, (), (names, apart))
    REGISTER_RECORD("layers.json", LayerTable)

    struct Table
    {
        std::vector<std::string> names;
        unsigned meets[32];

        Table()
        {
            std::fill(std::begin(meets), std::end(meets), ~0u);
            LayerTable read;
            Assets::ReadRecord("layers.json", read);
            names = std::move(read.names);
            names.resize(32);
            for (const auto& pair : read.apart)
                if (pair.size() == 2 && Find(pair[0]) >= 0 && Find(pair[1]) >= 0)
                    Set(Find(pair[0]), Find(pair[1]), false);
        }
        int Find(std::string_view name) const
        {
            const auto found = std::find(names.begin(), names.end(), name);
            return name.empty() || found == names.end() ? -1 : int(found - names.begin());
        }
        void Set(int a, int b, bool meet)
        {
            meets[a] = meet ? meets[a] | 1u << b : meets[a] & ~(1u << b);
            meets[b] = meet ? meets[b] | 1u << a : meets[b] & ~(1u << a);
        }
    };

    Table& GetTable()
    {
        static Table table;
        return table;
    }
}

int ObjectLayers::Find(std::string_view name) { return GetTable().Find(name); }
const std::string& ObjectLayers::NameOf(int layer) { return GetTable().names.at(std::size_t(layer)); }
bool ObjectLayers::Meet(int a, int b) { return GetTable().meets[a] >> b & 1; }

unsigned ObjectLayers::Mask(std::initializer_list<std::string_view> names)
{
    unsigned mask = 0;
    for (const std::string_view name : names)
        if (const int layer = Find(name); layer >= 0)
            mask |= 1u << layer;
    return mask;
}

bool Records::Custom<LayerMask>::Read(const JsonIn& in, LayerMask& value)
{
    std::vector<std::string> names;
    if (!Records::Read(in, names))
        return false;
    LayerMask mask{0};
    for (const std::string& name : names)
        if (const int layer = ObjectLayers::Find(name); layer >= 0)
            mask.bits |= 1u << layer;
        else
            in.Report("knows no layer \"" + name + "\"");
    value = mask;
    return true;
}

void Records::Custom<LayerMask>::Write(const JsonOut& out, const LayerMask& value)
{
    out.SetList();
    for (int layer = 0; layer < 32; ++layer)
        if (value.Has(layer) && !ObjectLayers::NameOf(layer).empty())
            out.Append().Set(ObjectLayers::NameOf(layer));
}
