/*
 * Puts each sample on a plate with the outlined name of its language above the sentence, in a grid
 * of two columns, and a text field below. The samples share one structure, so that differences
 * between the plates come from the script and its font. Use focuses the field before the picture
 * is taken.
 */
namespace Gallery;

/// <summary>One sentence in many scripts, with line breaks, outlines, colours and icons, and a text field.</summary>
sealed class ScriptsOfTheWorld() : Entry("Elements")
{
    /// <summary>
    /// Each text has one icon and one coloured sentence, at the place where the language wants
    /// them. Arabic runs from right to left, and the Chinese and Japanese samples have hardly any
    /// spaces, so line breaks can't rely on them.
    /// </summary>
    static readonly (string Language, string Text)[] samples =
    [
        ("English", "The goblin has eaten <sprite name=gold> 12 candles. <color=#86de4f>He regrets nothing.</color>"),
        ("Deutsch", "Der Kobold hat <sprite name=gold> 12 Kerzen gegessen. <color=#86de4f>Er bereut nichts.</color>"),
        ("Français", "Le gobelin a mangé <sprite name=gold> 12 bougies. <color=#86de4f>Il ne regrette rien.</color>"),
        ("Polski", "Goblin zjadł <sprite name=gold> 12 świec. <color=#86de4f>Niczego nie żałuje.</color>"),
        ("Русский", "Гоблин съел <sprite name=gold> 12 свечей. <color=#86de4f>Он ни о чём не жалеет.</color>"),
        ("Ελληνικά", "Ο καλικάντζαρος έφαγε <sprite name=gold> 12 κεριά. <color=#86de4f>Δεν μετανιώνει για τίποτα.</color>"),
        ("العربية", "أكل العفريت <sprite name=gold> 12 شمعة. <color=#86de4f>إنه لا يندم على شيء.</color>"),
        ("中文", "哥布林吃了<sprite name=gold> 12 根蜡烛。<color=#86de4f>他一点也不后悔。</color>"),
        ("日本語", "ゴブリンはろうそくを<sprite name=gold> 12本食べた。<color=#86de4f>後悔はしていない。</color>"),
        ("한국어", "고블린이 양초 <sprite name=gold> 12개를 먹었다. <color=#86de4f>후회는 없다.</color>"),
    ];

    public override Node Create()
    {
        // Two cells of 860, the gap of 24 and the padding of 88 on both sides add up to 1920.
        // Widen one only by narrowing another. Ten samples make five rows.
        var rows = new Grid(2, 24) { CellSize = new(860, 150), Justify = Alignment.Stretch };
        foreach (var (language, text) in samples)
        {
            rows.Add(new Plate(20)
            {
                Children =
                [
                    new Column
                    {
                        Align = Alignment.Start,
                        Children =
                        [
                            new Label(language, new() { Size = 30, Weight = 800, Color = Palette.Gold, Outline = new(Palette.Ink, 8) }),
                            new Label(text, new() { Size = 30, Color = Palette.Text }),
                        ],
                    },
                ],
            });
        }
        // Latin, Cyrillic and Arabic letters in one line, so the field has to deal with both
        // writing directions and with several alphabets at once.
        var field = new TextField { Text = "Ein Wort, одно слово, كلمة واحدة" };
        return new Stack { PinnedTo = Anchors.Fill, Children = [new NightSky(), new Column(24) { Padding = new(88, 0), Children = [rows, field] }] };
    }

    /// <summary>
    /// Without focus the field would look like any other at rest.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => shown.FindDescendants<TextField>().First().Focus();
}
