#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Template.h"
#include "engine/texts/TermCheck.h"
#include "game/inventory/ItemConfigs.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/SpritesHolder.h"

// What is told of the kinds of things when content is checked: what one lacks, else whoever picks it up finds out.
namespace
{
    template <class Line>
    void CheckLines(const JsonIn& in, const std::vector<Line>& lines, ItemType Line::*type)
    {
        for (const auto& [name, value] : Records::EnumNames<ItemType>())
        {
            const auto count = std::count_if(
                lines.begin(), lines.end(), [&](const Line& each) { return each.*type == ItemType(value); });
            if (ItemType(value) != ItemType::None && count != 1)
                in.Report(std::string(count == 0 ? "has no line" : "has several lines") + " for " + name);
        }
    }

    void CheckPictures(const JsonIn& in)
    {
        ItemSprites pictures;
        Records::ReadMembers<boost::describe::mod_public>(in, pictures);
        CheckLines(in, pictures.itemSprites, &ItemSprites::ItemSprite::itemType);
        for (std::size_t i = 0; i < pictures.itemSprites.size(); ++i)
            if (const std::string& name = pictures.itemSprites[i].spriteName; !Assets::Has<Sprite>(name))
                in.Member("itemSprites")
                    ->At(i)
                    .Report("finds no sprite \"" + name + "\"" + Records::Suggest(name, Assets::List<Sprite>()));
    }

    void CheckSettings(const JsonIn& in)
    {
        ItemsConfig settings;
        Records::Read(in, settings);
        CheckLines(in, settings.items, &ItemConf::type);
        std::set<std::string> names;
        for (std::size_t i = 0; i < settings.items.size(); ++i)
        {
            const JsonIn line = in.Member("items")->At(i);
            if (!names.insert(settings.items[i].name).second)
                line.Report("has the name of another kind");
            Localisation::CheckTerm(line, settings.items[i].name);
            Localisation::CheckTerm(line, settings.items[i].description);
            if (settings.items[i].stackableCount < 1)
                line.Report("has no stackableCount: not even one would find room");
            if (const std::string name = Records::EnumToText(settings.items[i].type); !Assets::Has<Template>(name))
                line.Report("has no template \"" + name + "\": nothing of this kind could lie in a level");
            else if (Assets::Load<Template>(name)->GetPrototype().FindInChildren<Collider>(true) == nullptr)
                line.Report("has a template without a collider: it would fall through the ground");
        }
    }

    // A copied template still says what it was before.
    void CheckTemplate(const JsonIn& in)
    {
        const std::string name = ContentCheck::GetFile().stem();
        const auto components = in.Member("components");
        if (ItemType kind{}; !Records::EnumFromText(name, kind) || !components)
            return;
        for (std::size_t i = 0; i < components->Count(); ++i)
            components->At(i).EachMember(
                [&](const std::string&, const JsonIn& fields)
                {
                    for (const char* member : {"itemType", "itemID", "itemSprite"})
                        if (const auto kind = fields.IsObject() ? fields.Member(member) : std::nullopt)
                            if (std::string written; kind->Get(written) && written != name)
                                kind->Report("is another kind than the template's name says");
                    const auto term = fields.IsObject() ? fields.Member("itemNameKey") : std::nullopt;
                    if (std::string written; term && term->Get(written))
                        Localisation::CheckTerm(*term, written);
                });
    }

    [[maybe_unused]] const bool areChecked[] = {ContentCheck::Add("templates/items/", &CheckTemplate),
        ContentCheck::Add("settings/itemsprites/ItemSprites.json", &CheckPictures),
        ContentCheck::Add("resources/RemoteConfigs/ItemsConfig.json", &CheckSettings)};
}
