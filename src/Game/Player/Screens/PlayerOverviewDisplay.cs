/*
 * Lays out the popup once in the constructor and then ties each changing control to a property of
 * the view model through Observe. The profile picture stands on the left; the column beside it
 * holds four statistics, the arena league and the guild. Nothing is loaded here: the view model
 * has its data before it navigates to this view. Show only renews the gossip, so reopening the
 * popup for another player reuses the same controls.
 */
namespace Brindlefog;

/// <summary>A popup about a player, with the shopkeeper's gossip.</summary>
public sealed partial class PlayerOverviewDisplay : Popup<PlayerOverviewDisplay.VM>
{
    /// <summary>
    /// Localization keys, not texts. The whole list goes to the shopDude on each Show.
    /// </summary>
    static readonly string[] gossip =
    [
        LC.PLAYER_OVERVIEW_FLUFF_DUDE_0, LC.PLAYER_OVERVIEW_FLUFF_DUDE_1, LC.PLAYER_OVERVIEW_FLUFF_DUDE_2, LC.PLAYER_OVERVIEW_FLUFF_DUDE_3,
        LC.PLAYER_OVERVIEW_FLUFF_DUDE_4, LC.PLAYER_OVERVIEW_FLUFF_DUDE_5, LC.PLAYER_OVERVIEW_FLUFF_DUDE_6, LC.PLAYER_OVERVIEW_FLUFF_DUDE_7,
    ];

    readonly PublicProfileDisplay publicProfileDisplay = new(400);
    readonly ShopDude shopDude = new(330) { PinnedTo = Anchors.BottomLeft };
    /// <summary>
    /// Icon and name of a plate are fixed here; only its amount changes later, through Text.
    /// </summary>
    readonly StatisticPlate maxCampaignLevelStatDisplay = new("crown", LC.PLAYER_OVERVIEW_GENERAL_MAXSTAGE);
    readonly StatisticPlate minionCountStatDisplay = new("shard", LC.PLAYER_OVERVIEW_GENERAL_MINIONS);
    readonly StatisticPlate totalKillsStatDisplay = new("attack", LC.PLAYER_OVERVIEW_GENERAL_KILLS);
    readonly StatisticPlate totalFightsStatDisplay = new("melee", LC.PLAYER_OVERVIEW_GENERAL_FIGHTS);
    readonly ColoredPlate league = new();
    readonly Image leagueIcon = new() { Size = new(112) };
    readonly DynamicFont leagueText = new(FontStyle.Value) { FontSize = 36, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont arenaTotalWinsText = new(FontStyle.Digits) { FontSize = 44, Color = Palette.Gold };
    /// <summary>
    /// Created in the constructor, because a field initializer can't refer to the other controls
    /// that become its children.
    /// </summary>
    readonly Row guildContainer;
    /// <summary>
    /// Shares a plate with guildContainer. Only one of the two is active at a time.
    /// </summary>
    readonly DynamicFont noGuildText = new(FontStyle.DescriptionLight, LC.PLAYER_OVERVIEW_NOGUILD);
    readonly Image guildEmblemDisplay = new() { Size = new(100) };
    /// <summary>
    /// Markup is off because the name comes from guild data: characters that look like markup must
    /// appear as they are.
    /// </summary>
    readonly DynamicFont guildNameDisplay = new(FontStyle.Value) { FontSize = 36, Markup = false, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont guildLevelDisplay = new(FontStyle.DescriptionLight);

    public PlayerOverviewDisplay()
    {
        const float StatsWidth = 780;
        // The middle column grows, so the league name takes the width that the icon and the wins
        // leave over, and shrinks if it is still too long.
        league.Add(new Row(20)
        {
            Children =
            [
                leagueIcon,
                new Column(0) { Grow = 1, Align = Alignment.Stretch, Children = [CreateLabel(LC.PLAYER_OVERVIEW_ARENA_TITLE), leagueText] },
                new Column(0) { Children = [CreateLabel(LC.PLAYER_OVERVIEW_ARENA_WINS), arenaTotalWinsText] },
            ],
        });
        // Has to exist before Content is built below, where it is added to the guild plate.
        guildContainer = new Row(24)
        {
            Children = [guildEmblemDisplay, new Column(0) { Grow = 1, Align = Alignment.Stretch, Children = [guildNameDisplay, guildLevelDisplay] }],
        };
        shopDude.PlaceBubble(left: 60, top: 4);
        shopDude.Position = new(-64, -130);
        // The node of fixed size reserves the space on the left, so the statistics stay where they
        // are whatever publicProfileDisplay shows. The display itself is moved up by 62, beyond
        // the top of that node.
        Content = new Row(40)
        {
            Justify = Alignment.Start,
            Children =
            [
                new Node { Size = new(420, 640), Children = [publicProfileDisplay.At(10, -62)] },
                new Column(18)
                {
                    Width = StatsWidth,
                    Align = Alignment.Stretch,
                    Children =
                    [
                        new DynamicFont(FontStyle.Title3, LC.PLAYER_OVERVIEW_GENERAL_TITLE)
                        {
                            HasOutline = false, Color = Palette.Gold, Horizontal = HorizontalAlignment.Left,
                        },
                        new Row(14) { Children = [maxCampaignLevelStatDisplay, minionCountStatDisplay] },
                        new Row(14) { Children = [totalKillsStatDisplay, totalFightsStatDisplay] },
                        league,
                        new Plate(16) { Height = 132, Children = [guildContainer, noGuildText] },
                    ],
                },
            ],
        };
        // Added to the Frame rather than to Content, so that the row doesn't arrange it and it
        // keeps its own anchor and offset.
        Frame.Add(shopDude);

        // Escaped because the title understands markup and the name can come from a social
        // account. A missing profile gives an empty title.
        Observe(vm => Frame.Title = Markup.Escape(vm.PublicProfile?.Name ?? ""));
        Observe(vm => publicProfileDisplay.Show(vm.PublicProfile));
        Observe(vm => maxCampaignLevelStatDisplay.Text = vm.MaxCampaignLevelText);
        Observe(vm => minionCountStatDisplay.Text = vm.MinionCountText);
        Observe(vm => totalKillsStatDisplay.Text = vm.TotalKillsText);
        Observe(vm => totalFightsStatDisplay.Text = vm.TotalFightsText);
        Observe(vm => arenaTotalWinsText.Text = vm.TotalArenaWinsText);
        Observe(vm => leagueText.Text = vm.LeagueText);
        // One lookup supplies both values, so icon and plate colour always belong to the same
        // league.
        Observe(vm => (leagueIcon.Picture, league.Color) = LeagueDisplaySettings.Get(vm.LeagueIndex));
        // Both are set from the same flag in one step, so they can't be visible together. Without
        // a guild, the null emblem and empty texts are hidden along with the container.
        Observe(vm => (guildContainer.Active, noGuildText.Active) = (vm.IsGuildMember, !vm.IsGuildMember));
        Observe(vm => guildEmblemDisplay.Picture = vm.GuildEmblem);
        Observe(vm => guildNameDisplay.Text = vm.GuildName);
        Observe(vm => guildLevelDisplay.Text = vm.GuildLevelText);
    }

    /// <summary>Chooses new gossip each time.</summary>
    public override void Show()
    {
        // Done before the base call, so the popup doesn't appear with the gossip of the last time.
        shopDude.Setup(new(gossip));
        base.Show();
    }

    static DynamicFont CreateLabel(string key) => new(FontStyle.DescriptionLight, key) { Color = Palette.Text, Horizontal = HorizontalAlignment.Left };

    /// <summary>A statistic with its icon and name.</summary>
    sealed class StatisticPlate : Plate
    {
        readonly DynamicFont amount = new(FontStyle.Value) { FontSize = 44, Horizontal = HorizontalAlignment.Left };

        public StatisticPlate(string icon, string nameKey) : base(16)
        {
            (Grow, Height) = (1, 122);
            Add(new Row(16)
            {
                Justify = Alignment.Start,
                Children =
                [
                    new Icon(icon, 80),
                    new Column(0)
                    {
                        Grow = 1,
                        Align = Alignment.Stretch,
                        Children =
                        [
                            new DynamicFont(FontStyle.DescriptionLight, nameKey)
                            {
                                // A long translated name shrinks on its single line instead of
                                // wrapping, which would not fit the plate's fixed height together
                                // with the amount.
                                FontSize = 28, Wrap = false, Shrinks = true, Horizontal = HorizontalAlignment.Left,
                            },
                            amount,
                        ],
                    },
                ],
            });
        }

        /// <summary>
        /// Replaces only the amount; the icon and the name stay as the constructor made them.
        /// </summary>
        public string Text { set => amount.Text = value; }
    }

    /// <summary>
    /// Lies behind the league row and takes on the colour of the league. Setting Color also
    /// requests a redraw, since OnDraw is where the colour takes effect.
    /// </summary>
    sealed class ColoredPlate() : Stack(new EdgeInsets(16))
    {
        public SKColor Color { get; set => SetAndRedraw(ref field, value); }

        /// <summary>
        /// The box keeps 3 units clear on each side: at a width of 200 it runs from 3 to 197.
        /// Multiplying by the context's alpha makes it fade together with its surroundings.
        /// </summary>
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, Metrics.ButtonRadius, Color.MultiplyAlpha(context.Alpha));
    }
}
