/*
 * Builds the guild list screen once in the constructor, then fills and places it in two separate
 * steps. Setup hands the view model's entries to the sign list, while the followed properties
 * update the headline and the list's answer state. Arrange derives all positions from the room's
 * size and switches between two layouts, with the house beside the signs or with the signs alone.
 */
namespace Brindlefog;

/// <summary>The street at night: the signs of all guilds, and a house that waits for its name.</summary>
public sealed partial class GuildOverviewUI : View<GuildOverviewUI.VM>
{
    /// <summary>In a narrower window nobody builds.</summary>
    const float RoomForHouse = 1800;

    readonly Node house;
    readonly GuildSignpost signs;
    readonly DynamicFont headline;
    readonly PillowButton found;
    readonly RoundButton report;

    public GuildOverviewUI()
    {
        Children =
        [
            new Backdrop("guild/street") { Above = Palette.Night },
            (house = new Node
            {
                Size = new(700, Sheet.Whole.Y),
                Children =
                [
                    new Image("guild/founding").At(128, 290),
                    new SpeechBubble(LC.GUILD_OVERVIEW_DESCRIPTION) { Width = 560, TailAt = .8f, PinnedTo = Anchors.BottomLeft, Position = new(24, 780) },
                ],
            }),
            (signs = new GuildSignpost(() => ViewModel.Refresh())),
            (headline = new DynamicFont(FontStyle.Title2) { FontSize = 42, Shrinks = true, Horizontal = HorizontalAlignment.Center }),
            (found = new PillowButton(PillowColor.Gold, LC.GUILD_CREATE_TITLE, () => ViewModel.CreateGuild()) { TextSize = 50 }),
            (report = new RoundButton(PillowColor.Grey, "report", () => ViewModel.OpenSupport())),
            new TopBar(LC.GUILD_TITLE, () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop, HasLantern = false, IsBelowPurse = true },
        ];
        Follow(vm => headline.Text = vm.GuildsHeadline);
        // Without an answer the number of guilds is unknown, so there is nothing true to announce.
        Follow(vm => headline.IsVisible = !vm.IsUnanswered);
        Follow(vm => signs.ShowAnswer(vm.IsUnanswered));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        signs.Setup(viewModel.Entries);
    }

    protected override void Arrange(Vector2 room)
    {
        // A width of exactly 1800 still shows the house.
        house.Active = room.X >= RoomForHouse;
        var left = (room.X - Sheet.Whole.X) / 2;
        house.At(left, 0);
        // Beside the house, which is 700 wide, 796 leaves a gap of 96. Alone, the signs are
        // centred in the room.
        var signsLeft = house.Active ? left + 796 : (room.X - GuildEntryUI.SignWidth) / 2;
        signs.Size = new(GuildEntryUI.SignWidth, room.Y - 126);
        signs.At(signsLeft, 126);
        report.At(signsLeft + GuildEntryUI.SignWidth - 88, 124);
        found.Size = house.Active ? new(494, 112) : new(430, 92);
        found.At(house.Active ? left + 213 : signsLeft + 190, house.Active ? 940 : 126);
        // Without the house the button shares this row: it spans 190 to 620 from signsLeft, so the
        // headline starts 20 after it.
        var headlineLeft = house.Active ? signsLeft + 190 : signsLeft + 640;
        // Ends 20 before the report button, which starts 88 from the signs' right edge.
        headline.Size = new(signsLeft + GuildEntryUI.SignWidth - 108 - headlineLeft, 60);
        headline.At(headlineLeft, 146);
        base.Arrange(room);
    }
}
