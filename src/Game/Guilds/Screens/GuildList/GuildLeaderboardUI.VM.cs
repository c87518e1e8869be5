namespace Brindlefog;

public sealed partial class GuildLeaderboardUI
{
    /// <summary>All guilds, and the first three of them.</summary>
    [VMView<GuildLeaderboardUI>]
    public sealed class VM : GuildListVM
    {
        /// <summary>Guilds with a banner, and with a special sign in the list.</summary>
        public const int WinnerCount = 3;

        public VM(GuildService guilds, IViews views) : base(guilds, views) => Entries.DataHasChanged += () => LoadWinners().Forget();

        /// <summary>At most three.</summary>
        public IReadOnlyList<GuildEntryUI.VM> Winners { get; private set => setProperty(ref field, value); } = [];

        async Task LoadWinners()
        {
            var winners = new List<GuildEntryUI.VM>();
            while (winners.Count < WinnerCount && await Entries.Get(winners.Count) is { } guild)
                winners.Add(guild);
            Winners = winners;
        }
    }
}
