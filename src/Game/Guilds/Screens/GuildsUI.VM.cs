namespace Brindlefog;

public sealed partial class GuildsUI
{
    /// <summary>Shows the player's guild, or the list of all guilds if the player has none.</summary>
    [VMView<GuildsUI>]
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;

        public VM(GuildDependencies dependencies)
        {
            (guilds, views) = (dependencies.Guilds, dependencies.Views);
            MyGuildUIVM = own(new MyGuildUI.VM(dependencies) { Leave = Close });
            GuildOverviewUIVM = own(new GuildOverviewUI.VM(guilds, dependencies.Currencies, views) { Leave = Close });
            observe(guilds, its => (IsMyGuildVisible, IsGuildOverviewVisible) = (its.IsUserInAGuild, its.IsSynced && !its.IsUserInAGuild));
            // A later attempt in the background may succeed.
            observe(guilds, its => HasLoadFailed &= !its.IsSynced);
            observe(guilds, its => ShowMessageIfKicked(its.WasKicked));
        }

        public MyGuildUI.VM MyGuildUIVM { get; }

        public GuildOverviewUI.VM GuildOverviewUIVM { get; }

        public bool IsMyGuildVisible { get; private set => setProperty(ref field, value); }

        public bool IsGuildOverviewVisible { get; private set => setProperty(ref field, value); }

        /// <summary>The server hasn't answered, so it isn't known whether the player has a guild.</summary>
        public bool HasLoadFailed { get; private set => setProperty(ref field, value); }

        public void Refresh() => Sync().Forget();

        public override void Resume()
        {
            guilds.IsOnScreen = true;
            ShowMessageIfKicked(guilds.WasKicked);
            Refresh();
        }

        public override void Pause() => guilds.IsOnScreen = false;

        public override void Close() => views.NavigateBack(this);

        /// <summary>Only while this screen is open. Otherwise the message waits for the next visit.</summary>
        void ShowMessageIfKicked(bool wasKicked)
        {
            if (!wasKicked || !guilds.IsOnScreen)
                return;
            guilds.WasKicked = false;
            views.ShowMessage(LC.GUILD_THROWN_OUT_TITLE, Localizer.L(LC.GUILD_THROWN_OUT_DESCRIPTION));
        }

        async Task Sync()
        {
            HasLoadFailed = false;
            await guilds.Sync();
            HasLoadFailed = !guilds.IsSynced;
        }
    }
}
