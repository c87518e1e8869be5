namespace Brindlefog;

public sealed partial class GuildLeaderboardUI
{
    /// <summary>All guilds, and the first three of them.</summary>
    [VMView<GuildLeaderboardUI>]
    public sealed class VM : GuildListVM
    {
        const int Places = 3;

        public VM(GuildService guilds, IViews views) : base(guilds, views) => Entries.DataHasChanged += () => FindWinners().Forget();

        /// <summary>At most three.</summary>
        public IReadOnlyList<GuildEntryUI.VM> Winners { get; private set => setProperty(ref field, value); } = [];

        async Task FindWinners()
        {
            var found = new List<GuildEntryUI.VM>();
            while (found.Count < Places && await Entries.Get(found.Count) is { } guild)
                found.Add(guild);
            Winners = found;
        }
    }
}
