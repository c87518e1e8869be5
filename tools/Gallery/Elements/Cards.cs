/*
 * Fills two rows in one pass over the factions: two small cards and one large portrait for each.
 * The minions come from the figure library, where each of these factions needs at least one. A
 * column then stacks the large row and the small one over the night sky.
 */
using System.Globalization;

namespace Gallery;

/// <summary>Small cards of all rarities and factions, and large ones of each faction with its home.</summary>
sealed class Cards() : Entry("Elements")
{
    static readonly Rarity[] rarities = [Rarity.Common, Rarity.Rare, Rarity.Epic, Rarity.UltraRare];
    static readonly AvatarFaction[] factions =
        [AvatarFaction.Greenskins, AvatarFaction.Demons, AvatarFaction.Beasts, AvatarFaction.Elementals, AvatarFaction.Undead];

    public override Node Create()
    {
        var small = new Row(20);
        var large = new Row(20);
        for (var i = 0; i < factions.Length; i++)
        {
            var faction = factions[i];
            var minions = Figures.Library.Factions[Icon.NameOf(faction)];
            // There are more factions than rarities, so the fifth starts again with Common.
            var rarity = rarities[i % rarities.Length];
            for (var j = 0; j < 2; j++)
            {
                // A faction with a single minion shows it on both cards.
                var minion = minions[j % minions.Count];
                // The second card is two rarities further: Epic next to Common, UltraRare next to
                // Rare.
                small.Add(new Card(j == 0 ? rarity : rarities[(i + 2) % 4], faction)
                {
                    Level = $"{i * 7 + j}", Caption = FormatName(minion), Minion = Figures.Find(minion), Scale = new(.8f), Size = new(212, 290),
                });
            }
            var name = minions[^1];
            var card = new PortraitCard(rarity, faction) { Title = FormatName(name), Level = "12", Scale = new(.6f) };
            card.LevelWord.Text = "Level";
            card.Show(new FigureNode(Figures.Find(name)) { Size = new(460, 400) });
            large.Add(new Node { Size = new(350, 560), Children = [card] });
        }
        // All small cards only fit if they overlap a little.
        small.Gap = -26;
        // At their unscaled width of 212, ten cards with nine gaps of -26 take 1886 of the 1900
        // units.
        return new Node
        {
            PinnedTo = Anchors.Fill,
            Children = [new NightSky(), new Column(30) { Children = [large, new Node { Size = new(1900, 290), Children = [small] }] }],
        };
    }

    /// <summary>
    /// "mud_imp" becomes "Mud Imp".
    /// </summary>
    static string FormatName(string minion) => CultureInfo.InvariantCulture.TextInfo.ToTitleCase(minion.Replace('_', ' '));
}
