/*
 * Builds the whole hall once in the constructor, with empty texts, and fills it later. Follow
 * leads each change of the view model to Show, which copies the guild's data into the nodes kept
 * in fields. Arrange divides the window between the banner column of fixed width and the board,
 * which takes the rest. The button actions read ViewModel only when clicked, so they need none
 * while the constructor runs.
 */
namespace Brindlefog;

/// <summary>The great hall: the guild's banner, and everybody on their chairs.</summary>
public sealed partial class MyGuildOverviewUI : View<MyGuildOverviewUI.VM>
{
    /// <summary>
    /// Also the width of the button row below the banner; Arrange keeps the board clear of it.
    /// </summary>
    const float BannerWidth = 440;

    /// <summary>Less air where the hall is small.</summary>
    const float Narrow = 1300;

    readonly GuildBanner banner;
    readonly Ribbon guildName = new(textSize: 46) { Width = 372, Tail = 34 };
    /// <summary>
    /// Markup is off because the guild writes this text itself, so Show can hand it over unquoted.
    /// </summary>
    readonly DynamicFont motto = new(FontStyle.Description)
    {
        FontSize = 30, HasOutline = true, Markup = false, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle, Ellipsis = true,
        Size = new(350, 132),
    };
    readonly ProgressBar xpProgressBar = new() { Size = new(330, 60), TextSize = 30 };
    readonly BigLevelBadge level = new() { ShownAt = .8f };
    readonly DynamicFont since = new(FontStyle.Description) { FontSize = 28, Wrap = false };
    readonly PillowButton editButton;
    readonly Node hall = new();
    readonly Board board;
    readonly Ribbon memberCount = new(textSize: 42) { PinnedTo = Anchors.Top, Position = new(0, 46), Tail = 42 };
    readonly ListView<GuildMemberEntryUI, GuildMemberEntryUI.VM> members = new(() => new());

    public MyGuildOverviewUI()
    {
        this.Fill();
        banner = new()
        {
            Size = new(400, 716),
            Writing = new Column(8)
            {
                PinnedTo = Anchors.Top,
                Position = new(0, -334),
                Children =
                [
                    guildName,
                    new Node { Height = 10 },
                    motto,
                    new Row(-30) { Children = [level, xpProgressBar] },
                    since,
                ],
            },
        };
        var list = new ScrollArea { Grow = 1, Content = new Column(12) { Align = Alignment.Stretch, Children = [members] } };
        // Belongs to the scroll area and not to its Content, which is what scrolls.
        list.Add(new ScrollThumb());
        board = new Board("guild/board", new(70), new(46, 74, 40, 50)) { Children = [new Column { Align = Alignment.Stretch, Children = [list] }] };
        hall.Children =
        [
            banner.At(30, 176),
            new Row(14)
            {
                Size = new(BannerWidth, 96),
                Children =
                [
                    (editButton = new PillowButton(PillowColor.Green, LC.GUILD_EDIT, () => ViewModel.EditGuild()) { Grow = 1 }),
                    new PillowButton(PillowColor.Grey, LC.GUILD_LEAVE, () => ViewModel.LeaveGuild()) { Grow = 1, TextSize = 34 },
                    new RoundButton(PillowColor.Grey, "report", () => ViewModel.OpenSupport(), RoundButton.Small),
                ],
            }.At(10, 942),
            board,
        ];
        // Joins the board after the column with the list, so it comes later among the children.
        board.Add(memberCount);
        Children = [hall];
        Follow(vm => Show(vm.Guild));
    }

    protected override void Arrange(Vector2 room)
    {
        hall.Size = room;
        hall.At(0, 0);
        // The button row ends at 10 + 440 = 450, so a narrow hall starts the board at 464 and a
        // wider one at 512. A room of 1200 gives a board 736 wide, one of 1920 gives 1408.
        var left = room.X < Narrow ? BannerWidth + 24 : 512;
        board.Size = new(room.X - left, 878);
        board.At(left, 184);
        base.Arrange(room);
    }

    /// <summary>
    /// Takes only the guild as an argument but reads the prepared texts from ViewModel, so both
    /// must belong to the same state. Without a guild it returns at once, and what was shown before
    /// stays.
    /// </summary>
    void Show(Guild? guild)
    {
        if (guild is null)
            return;
        banner.Show(ViewModel.Emblem, ViewModel.Color);
        // Quoted so that signs in a guild's name are shown as they are and not read as markup.
        guildName.Text = Markup.Quote(ViewModel.NameText);
        motto.Text = ViewModel.DescriptionText;
        // CurrentLevel counts from 0 and the badge from 1, so a guild at 0 shows 1. The bar takes
        // its text and fraction from the view model's Level.
        var reached = ViewModel.Level;
        (level.Number, xpProgressBar.Text, xpProgressBar.Fraction) = ($"{guild.CurrentLevel + 1}", reached.XP, reached.Progress);
        since.Text = ViewModel.CreationDateText;
        editButton.Active = ViewModel.CanEditGuildData;
        memberCount.Text = ViewModel.MemberCountText;
        members.Setup(ViewModel.MembersEntries);
    }
}
