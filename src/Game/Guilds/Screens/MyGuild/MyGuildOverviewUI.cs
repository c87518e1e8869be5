/*
 * Shows the guild in one room: a banner with its name, motto, level and date, buttons below that,
 * and a board with the members beside it. The constructor builds the fixed nodes before there is a
 * view model, so the buttons look up ViewModel when they are pressed. Show then fills in the texts
 * whenever the observed guild is passed on, and ends with ShowFreeChairs. Arrange places the
 * banner side and the board by the width at hand.
 */
namespace Brindlefog;

/// <summary>The great hall: the guild's banner and its members.</summary>
public sealed partial class MyGuildOverviewUI : View<MyGuildOverviewUI.VM>
{
    const float BannerWidth = 440;

    /// <summary>Scale of the banner in a narrow window.</summary>
    const float NarrowBanner = .86f;

    /// <summary>
    /// Compared with the width that Arrange receives, which is the space of this view and not of
    /// the window.
    /// </summary>
    const float Narrow = 1300;

    /// <summary>Rows that fit on the board.</summary>
    const int VisibleRows = 5;

    /// <summary>Lightness of the banner in percent, above which its text is dark.</summary>
    const float BrightCloth = 58;

    readonly GuildBanner banner;
    readonly Ribbon guildName = new(textSize: 46) { Width = 372, Tail = 34 };
    readonly DynamicFont motto = new(FontStyle.Description)
    {
        FontSize = 30, HasOutline = true, Markup = false, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
        Shrinks = true, Wrap = true, Size = new(364, 120),
    };
    readonly ProgressBar xpProgressBar = new() { Size = new(330, 60), TextSize = 30 };
    readonly BigLevelBadge level = new() { LayoutScale = .8f };
    readonly DynamicFont creationDate = new(FontStyle.Description) { FontSize = 28, Wrap = false };
    readonly TextButton editButton;
    readonly Node side = new() { Size = new(460, 1080) };
    readonly NineSlicePanel board;
    readonly Ribbon memberCount = new(textSize: 42) { PinnedTo = Anchors.Top, Position = new(0, 46), Tail = 42 };
    readonly ListView<GuildMemberEntryUI, GuildMemberEntryUI.VM> members = new(() => new());
    /// <summary>
    /// Grows when more chairs are needed and keeps them; ShowFreeChairs switches the surplus off.
    /// </summary>
    readonly Column freeChairs = new(12) { Align = Alignment.Stretch };

    public MyGuildOverviewUI()
    {
        this.Fill();
        banner = new()
        {
            Size = new(BannerWidth, 798),
            Content = new Column(2)
            {
                PinnedTo = Anchors.Top,
                Position = new(0, -360),
                Children =
                [
                    guildName,
                    motto,
                    new Row(-30) { Children = [level, xpProgressBar] },
                    creationDate,
                ],
            },
        };
        var list = new ScrollArea { Grow = 1, Content = new Column(12) { Align = Alignment.Stretch, Children = [members, freeChairs] } };
        list.Add(new ScrollBars());
        board = new NineSlicePanel("guild/board", new(70), new(46, 74, 40, 50)) { Children = [new Column { Align = Alignment.Stretch, Children = [list] }] };
        side.Children =
        [
            banner.At(14, 176),
            new Row(14)
            {
                Size = new(BannerWidth, 96),
                Children =
                [
                    (editButton = new TextButton(ButtonColor.Green, LC.GUILD_EDIT, () => ViewModel.EditGuild()) { Grow = 1 }),
                    new TextButton(ButtonColor.Grey, LC.GUILD_LEAVE, () => ViewModel.LeaveGuild()) { Grow = 1, TextSize = 34 },
                    new RoundButton(ButtonColor.Grey, "report", () => ViewModel.OpenSupport(), RoundButton.Small) { Active = GuildDialogs.HasSupport },
                ],
            }.At(10, 942),
        ];
        // Belongs to the board and not to the scroll area, so the count stays in place while the
        // list scrolls.
        board.Add(memberCount);
        Children = [side, board];
        Observe(vm => Show(vm.Guild));
    }

    protected override void Arrange(Vector2 space)
    {
        var isNarrow = space.X < Narrow;
        side.LayoutScale = isNarrow ? NarrowBanner : 1;
        side.At(0, isNarrow ? 80 : 0);
        // The scaled banner is .86 * 440 = 378.4 wide, and a gap of 30 puts the board at 408.4. In
        // a space of 1200 that leaves 791.6 for the board.
        var left = isNarrow ? NarrowBanner * BannerWidth + 30 : 512;
        board.Size = new(space.X - left, 878);
        board.At(left, 184);
        base.Arrange(space);
    }

    void Show(Guild? guild)
    {
        // Without a guild the nodes keep what they showed last.
        if (guild is null)
            return;
        banner.Show(ViewModel.Emblem, ViewModel.Color);
        // Escaped so that signs in a name are not read as markup. The motto needs no escaping,
        // because its font has Markup switched off.
        guildName.Text = Markup.Escape(ViewModel.NameText);
        motto.Text = ViewModel.DescriptionText;
        ViewModel.Color.ToHsl(out _, out _, out var lightness);
        creationDate.Color = motto.Color = lightness > BrightCloth ? Palette.Ink : Palette.Text;
        // CurrentLevel counts from zero, so 0 is shown as 1.
        var levelText = ViewModel.Level;
        (level.Number, xpProgressBar.Text, xpProgressBar.Fraction) = ($"{guild.CurrentLevel + 1}", levelText.XP, levelText.Progress);
        creationDate.Text = ViewModel.CreationDateText;
        editButton.Active = ViewModel.CanEditGuildData;
        memberCount.Text = ViewModel.MemberCountText;
        members.Setup(ViewModel.MembersEntries);
        // With room for 20 and 3 members this gives 5 - 3 = 2 chairs. With 7 members it gives -2,
        // which shows none.
        ShowFreeChairs(Math.Min(guild.MaxMemberCount, VisibleRows) - guild.CurrentMemberCount);
    }

    /// <summary>Free slots fill the rest of the board, to show that the guild can take more members.</summary>
    void ShowFreeChairs(int count)
    {
        freeChairs.Active = count > 0;
        // A negative count skips this loop, and the next one then switches off the chairs that
        // exist.
        while (freeChairs.Children.Count < count)
            freeChairs.Add(new FreeChair());
        foreach (var (index, chair) in freeChairs.Children.Index())
            chair.Active = index < count;
    }
}
