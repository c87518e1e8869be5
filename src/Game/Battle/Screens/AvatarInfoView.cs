/*
 * Builds a panel with the minion's card, three stat tiles and the title of its special skill, plus
 * a behaviour selector if the caller allows a choice. The stats are formatted into strings once,
 * while the panel is created, and nothing here binds them to the minion. Only the selector follows
 * later changes.
 */
namespace Brindlefog;

/// <summary>Shows a unit's stats before the fight, as they were when it was clicked.</summary>
sealed class AvatarInfoView(IBattleAvatar avatar, bool canChooseBehaviour, Action close)
    : InfoPanel(Localizer.L(avatar.Name), CreateContent(avatar, canChooseBehaviour), close, width: 860)
{
    /// <summary>
    /// Static because its result is an argument of the base constructor, when the instance can't be
    /// used yet. Without a choice of behaviour, the spread at the end adds an empty array, so no
    /// selector is created and the column has a single child.
    /// </summary>
    static Column CreateContent(IBattleAvatar avatar, bool canChooseBehaviour) => new(22)
    {
        Children =
        [
            new Row(32)
            {
                // The card doesn't ask to grow, whereas the column beside it does and so takes up
                // the remaining width.
                Children =
                [
                    CreateCard(avatar),
                    new Column(14)
                    {
                        Grow = 1,
                        Children =
                        [
                            new Row(10)
                            {
                                // Health is a float that can hold fractions after damage, so it is
                                // rounded down first: 99.7 becomes 99. Speed keeps its decimals,
                                // since small differences between minions would otherwise be
                                // invisible.
                                Children =
                                [
                                    CreateTile("health", Stringonicer.MakePreciseNumberString(MathF.Floor(avatar.Health))),
                                    CreateTile("attack", Stringonicer.MakePreciseNumberString(avatar.AttackAction.Value)),
                                    CreateTile("speed", Stringonicer.MakeFancyNumberString(avatar.Speed, showFloatingDigits: true)),
                                ],
                            },
                            new Plate
                            {
                                Children =
                                [
                                    new Row(18)
                                    {
                                        Padding = new(10, 0),
                                        Children =
                                        [
                                            new Icon("special", 80),
                                            new DynamicFont(FontStyle.Button, SkillTexts.Of(avatar.SpecialAction.EffectType).Title)
                                            {
                                                Shrinks = true, HasOutline = false, Horizontal = HorizontalAlignment.Left, Grow = 1,
                                            },
                                        ],
                                    },
                                ],
                            },
                        ],
                    },
                ],
            },
            .. canChooseBehaviour ? [new AvatarBehaviourSelector(avatar)] : Array.Empty<Node>(),
        ],
    };

    static Card CreateCard(IBattleAvatar avatar)
    {
        // The evolution level selects both the picture and the number in the caption, so the two
        // match.
        var card = new Card(avatar.Rarity, avatar.Faction)
        {
            Minion = Figures.Find(avatar.Name, avatar.EvolutionLevel),
            Caption = Localizer.LocalizeFormatted(LC.AVATARS_EVOLUTION_TITLE, avatar.EvolutionLevel),
        };
        // Added to the card itself and pinned to its corner, so the type icon moves along with the
        // card.
        card.Add(new Icon(Icon.NameOf(avatar.Type), 64) { PinnedTo = Anchors.BottomLeft, Position = new(-22, 84) });
        return card;
    }

    /// <summary>
    /// Expects a value that is already formatted. Each tile has the same Grow, so that the three
    /// share the row, and a long number shrinks to fit.
    /// </summary>
    static Plate CreateTile(string icon, string value) => new(14)
    {
        Grow = 1,
        Children = [new Column(4) { Children = [new Icon(icon, 76), new DynamicFont(FontStyle.Value) { Text = value, Shrinks = true }] }],
    };
}
