/*
 * Builds the face-down card for a CardRewardVM, together with the light and the porter that
 * CardRewardDialog puts around it. Of chooses a builder by the type of the view model, and each
 * builder composes a face and a cover for a RevealCard. Rarity decides the colours and the porter
 * of shards and artefacts; stones and traps have a fixed porter. The card is not turned here: the
 * dialog calls Reveal on it and reads IsGreat to choose the sound and the light.
 */
namespace Brindlefog;

/// <summary>The card of a reward, and how the dialog around it looks.</summary>
/// <param name="Card">Face down at first.</param>
/// <param name="Light">The colour of the rays behind the card.</param>
/// <param name="Porter">Selects the porter's picture: curious, dazzled or scared.</param>
sealed record RewardCard(RevealCard Card, SKColor Light, string Porter)
{
    /// <summary>
    /// The names complete a picture path in CardRewardDialog, such as "reward/porter-curious".
    /// IsGreat compares with Dazzled, so whoever picks the porter also decides about the fanfare.
    /// </summary>
    const string Curious = "curious";
    const string Dazzled = "dazzled";
    const string Scared = "scared";

    /// <summary>Rays and a fanfare announce it when the card is turned.</summary>
    public bool IsGreat => Porter == Dazzled;

    /// <summary>
    /// A new subclass of CardRewardVM needs an arm here, or CardRewardDialog.Setup throws when it
    /// is shown.
    /// </summary>
    public static RewardCard Of(CardRewardVM reward) => reward switch
    {
        ShardRewardVM shard => OfShard(shard.ShardViewModel),
        ArtefactRewardVM artefact => OfArtefact(artefact.Artefact),
        EvolutionStoneRewardVM stone => OfEvolutionStones(stone.Stone, stone.Amount),
        TrapRewardVM trap => OfTrap(trap),
        _ => throw new ArgumentOutOfRangeException(nameof(reward), reward, "There is no card for this kind of reward."),
    };

    /// <summary>
    /// Only shard cards bring a back, details and a sticker. They pass no frame, because
    /// RevealedShardView inserts one into the face itself.
    /// </summary>
    static RewardCard OfShard(RevealedShardView.VM shard)
    {
        var rarity = Icon.NameOf(shard.Rarity);
        var back = new Node { PinnedTo = Anchors.Fill };
        var sky = new CardBackground();
        sky.Show(shard.Faction);
        // Must follow Show, so that the hill stays away whatever Show does for the faction.
        sky.Hill = null;
        // The hat's width is tied to the faction icon: 184 * 160 / 128 = 230. If the icon's size
        // changes, the 184 in the hat's width has to change with it. The rarity icon has the same
        // place and size as on the face.
        back.Add(
        [
            sky,
            new Cutout($"card/back-{rarity}") { PinnedTo = Anchors.TopLeft },
            CreateIcon(Icon.NameOf(shard.Faction), 212, 298, 184),
            // The hats are drawn 160 wide, for an icon of 128.
            new Image($"card/hat-{rarity}") { PinnedTo = Anchors.TopLeft, Pivot = new(.5f, 0), Position = new(212, -390), Width = 184 * 160 / 128f },
            CreateIcon(Icon.NameOf(shard.Type), 27, 508, 116),
            CreateIcon(rarity, 212, 562, 108),
        ]);
        var face = new RevealedShardView { PinnedTo = Anchors.Center };
        // Fills the face before its nodes go to the RevealCard. The label is passed as a sticker
        // only if the minion is new; otherwise Setup has hidden it.
        face.Setup(shard);
        var rarityColor = RarityColor.Get(shard.Rarity);
        return new(
            new RevealCard(
                face, new Image($"card/cover-{rarity}") { PinnedTo = Anchors.Fill }, rarityColor.Light, back,
                details: face.Icons, sticker: shard.IsNew ? face.NewLabel : null),
            rarityColor.Base, GetPorter(shard.Rarity));
    }

    static RewardCard OfArtefact(Artefact artefact)
    {
        const float Horizon = 290;
        // Centred at 166 and 230 high, the picture ends at 281, just above the horizon at 290.
        var picture = new ArtefactPicture { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(212, -166), Size = new(230) };
        picture.Show(artefact.BaseType, artefact.Rarity);
        // A second node with the same picture, since one belongs to the face and the other to the
        // wrapping.
        var stamp = new ArtefactPicture { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(212, -286), Size = new(136) };
        stamp.Show(artefact.BaseType, artefact.Rarity);
        var rarityColor = RarityColor.Get(artefact.Rarity);
        // Leaves space for the plaster on the corner of every common card.
        var plasterWidth = artefact.Rarity == Rarity.Common ? 44 : 0;
        // Three stats go into a grid of two columns as icons with values; one or two stats get a
        // row each, with their names.
        var stats = ArtefactStatView.VM.CreateAll(artefact, showsNext: false);
        return new(
            new RevealCard(
                CreateFace(Horizon, picture, new Column(6)
                {
                    Align = Alignment.Stretch,
                    Children =
                    [
                        new DynamicFont(FontStyle.Value)
                        {
                            FontSize = 32, Wrap = true, Shrinks = true, Grow = 1, Text = ArtefactTitle.Format(artefact, artefact.Level),
                        },
                        .. stats.Count > 2
                            ?
                            [
                                new Grid(columns: 2)
                                {
                                    // The grid as a whole keeps clear of the plaster here, so
                                    // CreateSmallStat needs no padding. In CreateStat each row has
                                    // its own.
                                    Justify = Alignment.Stretch, Padding = new(0, 0, plasterWidth, 0), Children = [.. stats.Select(CreateSmallStat)],
                                },
                            ]
                            : stats.Select(CreateStat),
                    ],
                }),
                new Image("card/wrap-artefact") { PinnedTo = Anchors.Fill, Children = [stamp] }, rarityColor.Light,
                frame: new Cutout($"card/frame-{Icon.NameOf(artefact.Rarity)}") { PinnedTo = Anchors.TopLeft }),
            rarityColor.Base, GetPorter(artefact.Rarity));

        // A local function because it needs plasterWidth. The label grows and shrinks, which keeps
        // the value at the end of the row readable.
        Node CreateStat(ArtefactStatView.VM stat) => new Row(10)
        {
            Padding = new(0, 0, plasterWidth, 0),
            Children =
            [
                new Icon(stat.Icon, 44),
                new DynamicFont(FontStyle.DescriptionLight, stat.Label)
                {
                    FontSize = 30, Color = Palette.Text, Horizontal = HorizontalAlignment.Left, Shrinks = true, Grow = 1,
                },
                new DynamicFont(FontStyle.Value) { FontSize = 32, Color = Palette.Success, Text = stat.Value },
            ],
        };
    }

    /// <summary>With more than two stats there is only space for icons, not for names.</summary>
    static Node CreateSmallStat(ArtefactStatView.VM stat) => new Row(10)
    {
        Justify = Alignment.Center,
        Children = [new Icon(stat.Icon, 48), new DynamicFont(FontStyle.Value) { FontSize = 32, Color = Palette.Success, Text = stat.Value }],
    };

    static RewardCard OfEvolutionStones(Currency stone, long amount)
    {
        // Red is also the fallback: a further currency would get the red flask and light, though
        // the wrapping would still carry its own icon.
        var (name, light) = stone switch
        {
            Currency.EvolutionBlue => ("blue", RarityColor.Get(Rarity.Rare).Base),
            Currency.EvolutionYellow => ("yellow", Palette.Gold),
            _ => ("red", ButtonColor.Red.Top),
        };
        // The same light serves the card and the dialog's rays. The porter is curious whatever the
        // amount, so stones never get the fanfare.
        return new(
            new RevealCard(
                new Node
                {
                    PinnedTo = Anchors.Fill,
                    Children =
                    [
                        new CardBackground(),
                        new Image($"reward/flask-{name}") { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(212, -248), Width = 250 },
                        new DynamicFont(FontStyle.Title1)
                        {
                            FontSize = 84, Color = Palette.Text, PinnedTo = Anchors.Bottom, Position = new(0, 54), Text = Stringonicer.MakeFancyNumberString(amount),
                        },
                    ],
                },
                new Image("card/wrap-flask") { PinnedTo = Anchors.Fill, Children = [CreateIcon(Icon.NameOf(stone), 212, 272, 124)] }, light,
                frame: new Image("card/frame-plain") { PinnedTo = Anchors.Fill }),
            light, Curious);
    }

    static RewardCard OfTrap(TrapRewardVM trap)
    {
        const float Horizon = 266;
        // Centred at 152 and 216 high, the picture ends at 260, just above the horizon at 266.
        var picture = new Image(trap.Picture) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(212, -152), Size = new(272, 216) };
        // A single trap gets no number; three show "3x". The text is a child of the picture and
        // moves with it.
        if (trap.Amount > 1)
        {
            picture.Add(new DynamicFont(FontStyle.Title1)
            {
                FontSize = 62, Color = Palette.Text, PinnedTo = Anchors.BottomRight, Position = new(14, -4), Text = $"{trap.Amount}x",
            });
        }
        return new(
            new RevealCard(
                CreateFace(Horizon, picture, new Column(0)
                {
                    Align = Alignment.Stretch,
                    Children =
                    [
                        new DynamicFont(FontStyle.Title2)
                        {
                            FontSize = 44,
                            Color = Palette.Gold,
                            Horizontal = HorizontalAlignment.Center,
                            Shrinks = true,
                            Text = TrapConfig.LocalizeTrapName(trap.Name),
                        },
                        new DynamicFont(FontStyle.Description)
                        {
                            FontSize = 30,
                            Horizontal = HorizontalAlignment.Center,
                            Wrap = true,
                            Shrinks = true,
                            Grow = 1,
                            Text = TrapConfig.LocalizeTrapDescription(trap.Description),
                        },
                    ],
                }),
                new Image("card/wrap-trap") { PinnedTo = Anchors.Fill }, Palette.RibbonLight, frame: new Image("card/frame-plain") { PinnedTo = Anchors.Fill }),
            Palette.RibbonLight, Scared);
    }

    /// <summary>A picture in the card's window, with text below it.</summary>
    static Node CreateFace(float horizon, Node picture, Node text)
    {
        // The text begins 14 below the horizon, at 304 for artefacts and 280 for traps. A builder
        // that moves its horizon therefore moves the text, but has to fit the picture itself.
        text.Fill(44, horizon + 14, 44, 46);
        return new() { PinnedTo = Anchors.Fill, Children = [new CardBackground { Horizon = horizon }, picture, text] };
    }

    /// <summary>
    /// Measures y downwards from the upper edge, like the helper in RevealedShardView, but takes
    /// the name first.
    /// </summary>
    static Icon CreateIcon(string name, float x, float y, float size) => new(name, size) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(x, -y) };

    /// <summary>
    /// Epic and UltraRare also bring the fanfare through IsGreat. Scared never comes from a rarity;
    /// only OfTrap sets it.
    /// </summary>
    static string GetPorter(Rarity rarity) => rarity is Rarity.Epic or Rarity.UltraRare ? Dazzled : Curious;
}
