using static Brindlefog.Backgrounds;

namespace Brindlefog.Balance;

/// <summary>An event raid, whose enemies all belong to one faction.</summary>
/// <param name="Name">Localization key.</param>
/// <param name="Crowd">Common minions. Every fight has some of them.</param>
/// <param name="Guests">Better minions. One of them leads every third fight.</param>
/// <param name="Stars">The leaders of the tenth, twentieth, thirtieth and last stage.</param>
sealed record EventRoad(
    int Id, string Name, AvatarFaction Faction, Backgrounds Background, string[] Crowd, string[] Guests, string[] Stars)
{
    public static readonly EventRoad[] All =
    [
        new(1, "raid_greenskins_title", AvatarFaction.Greenskins, FOREST, ["Pipsling", "Dunderpot", "Nibknuckle"],
            ["Forkbert", "Peppernose", "Lidwig"], ["Snuffwick", "Brothilda", "Gerkin"]),
        new(2, "raid_demons_title", AvatarFaction.Demons, LAVA, ["Toastfang", "Winkwick", "Furnagut"],
            ["Pokerlot", "Popsizzle", "Anvilda"], ["Scorchley", "Embrassa", "Grimkettle"]),
        new(3, "raid_beasts_title", AvatarFaction.Beasts, SWAMP, ["Filchfur", "Hopsnipe", "Tonka"],
            ["Tuskarina", "Squillard", "Shellwig"], ["Clawdette", "Owlbert", "Mossback"]),
        new(4, "raid_elementals_title", AvatarFaction.Elementals, GLACIER, ["Chipfrost", "Mizzlepuff", "Cobblethud"],
            ["Splashington", "Zapperly", "Mudwin"], ["Galewyn", "Aurorabel", "Tectonius"]),
        new(5, "raid_undead_title", AvatarFaction.Undead, CASTLE, ["Clatterby", "Boohilda", "Slabbert"],
            ["Rattlebottom", "Quillian", "Coffinger"], ["Nibblesque", "Moanfred", "Wrapunzel"]),
    ];

    public IEnumerable<string> Fights => Enumerable.Range(1, 40).Select(stage => stage % 10 == 0
        ? $"{Stars[stage / 10 % Stars.Length]}, {Guests[stage / 10 % 3]}; {Crowd[0]}, {Crowd[1]}, {Crowd[2]}"
        : stage % 3 == 0
            ? $"{Guests[stage / 3 % 3]}; {Crowd[stage % 3]}, {Crowd[(stage + 1) % 3]}"
            : $"{Crowd[stage % 3]}; {Crowd[stage % 3]}, {Crowd[stage / 3 % 3]}");
}
