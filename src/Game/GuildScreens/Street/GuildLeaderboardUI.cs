/*
 * Shows a street with three winners' banners beside a scrolling signpost of guilds. Setup hands
 * the entries to the signpost, while Follow keeps the winners and the unanswered state up to date.
 * Arrange decides from the window's width whether the street is there at all, and places signpost
 * and report button accordingly.
 */
namespace Brindlefog;

/// <summary>The loudest guilds of the fog: the banners of the first three, and the signs of all.</summary>
public sealed partial class GuildLeaderboardUI : View<GuildLeaderboardUI.VM>
{
    /// <summary>A narrower window has the signs alone.</summary>
    const float RoomForBanners = 1800;

    readonly Node street;
    /// <summary>
    /// Ordered by rank, the first guild at index 0; ShowWinners relies on it. On the street index 0
    /// stands highest and in the middle, with 1 to its left and 2 to its right.
    /// </summary>
    readonly GuildWinnerUI[] winners = [new(), new(), new()];
    readonly GuildSignpost signs;
    readonly RoundButton report;

    public GuildLeaderboardUI()
    {
        Children =
        [
            new Backdrop("guild/street") { Above = Palette.Night },
            (street = new Node
            {
                Size = new(780, Sheet.Whole.Y),
                Children =
                [
                    winners[1].At(34, 250),
                    winners[2].At(526, 290),
                    winners[0].At(280, 190),
                    new FigureNode(Figures.Find("Quillian")) { Size = new(230) }.At(60, 770),
                    new SpeechBubble(LC.GUILD_LEADERBOARD_DESCRIPTION) { Width = 440, TailSide = SpeechBubble.Side.Left, TailAt = .6f, PinnedTo = Anchors.BottomLeft, Position = new(290, 150) },
                ],
            }),
            (signs = new GuildSignpost(() => ViewModel.Refresh())),
            (report = new RoundButton(PillowColor.Grey, "report", () => ViewModel.OpenSupport())),
            new TopBar(LC.UNLOCK_DIALOG_GUILD_LEADERBOARD_TITLE, () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop, HasLantern = false, IsBelowPurse = true },
        ];
        Follow(vm => signs.ShowAnswer(vm.IsUnanswered));
        Follow(vm => ShowWinners(vm.Winners));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The entries are handed over here, once for each view model, and not through Follow.
        signs.Setup(viewModel.Entries);
    }

    protected override void Arrange(Vector2 room)
    {
        street.Active = room.X >= RoomForBanners;
        var left = (room.X - Sheet.Whole.X) / 2;
        street.At(left, 0);
        // Beside the street the signs start 16 after its width of 780; without it they are centred
        // in the room.
        var signsLeft = street.Active ? left + 796 : (room.X - GuildEntryUI.SignWidth) / 2;
        signs.Size = new(GuildEntryUI.SignWidth, room.Y - 126);
        signs.At(signsLeft, 126);
        // Measured from the right edge of the signs, so the button moves along with them in both
        // layouts.
        report.At(signsLeft + GuildEntryUI.SignWidth - 88, 124);
        base.Arrange(room);
    }

    void ShowWinners(IReadOnlyList<GuildEntryUI.VM> guilds)
    {
        foreach (var (place, winner) in winners.Index())
        {
            // Places without a guild are hidden and not set up: with two guilds the third banner
            // goes. Guilds after the third are ignored, and an empty list hides all three.
            winner.Active = place < guilds.Count;
            if (winner.Active)
                winner.Setup(guilds[place]);
        }
    }
}
