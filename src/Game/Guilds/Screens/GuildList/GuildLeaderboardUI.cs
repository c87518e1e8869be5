/*
 * Adds a podium of three banners, a figure and a speech bubble to the side panel of the guild
 * list. The view model loads the winners after the list's data has changed, and the observer then
 * hands them to the banners.
 */
namespace Brindlefog;

/// <summary>The ranking of guilds: banners for the first three, and the list of all.</summary>
public sealed partial class GuildLeaderboardUI : GuildListUI<GuildLeaderboardUI.VM>
{
    /// <summary>
    /// The index is the place counted from 0, and the length has to match VM.WinnerCount.
    /// </summary>
    readonly GuildWinnerUI[] winners = [new(), new(), new()];

    public GuildLeaderboardUI() : base(LC.UNLOCK_DIALOG_GUILD_LEADERBOARD_TITLE)
    {
        SidePanel.Children =
        [
            winners[1].At(34, 250),
            winners[2].At(526, 290),
            winners[0].At(280, 190),
            new FigureNode(Figures.Find("Quillian")) { Size = new(230) }.At(60, 770),
            new SpeechBubble(LC.GUILD_LEADERBOARD_DESCRIPTION)
            {
                MaxSize = new(440, float.PositiveInfinity), TailSide = SpeechBubble.Side.Left, TailPosition = .6f,
                PinnedTo = Anchors.BottomLeft, Position = new(290, 150),
            },
        ];
        Observe(vm => ShowWinners(vm.Winners));
    }

    void ShowWinners(IReadOnlyList<GuildEntryUI.VM> guilds)
    {
        foreach (var (index, winner) in winners.Index())
        {
            // With two guilds the third banner is switched off and not set up, as there is no
            // guilds[2].
            winner.Active = index < guilds.Count;
            if (winner.Active)
                winner.Setup(guilds[index]);
        }
    }
}
