namespace Brindlefog;

public sealed partial class GuildsUI
{
    /// <summary>Shows the player's guild, or the list of all guilds if the player has none.</summary>
    [VMView<GuildsUI>]
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;

        public VM(GuildSurroundings around)
        {
            (guilds, views) = (around.Guilds, around.Views);
            MyGuildUIVM = own(new MyGuildUI.VM(around) { Leave = Close });
            GuildOverviewUIVM = own(new GuildOverviewUI.VM(guilds, around.Currencies, views) { Leave = Close });
            follow(guilds, its => (IsMyGuildVisible, IsGuildOverviewVisible) = (its.IsUserInAGuild, its.IsSynced && !its.IsUserInAGuild));
            follow(guilds, its => IsUnanswered &= !its.IsSynced);
            follow(guilds, its => TellIf(its.IsThrownOut));
        }

        public MyGuildUI.VM MyGuildUIVM { get; }

        public GuildOverviewUI.VM GuildOverviewUIVM { get; }

        public bool IsMyGuildVisible { get; private set => setProperty(ref field, value); }

        public bool IsGuildOverviewVisible { get; private set => setProperty(ref field, value); }

        /// <summary>The server hasn't answered, so it isn't known whether the player has a guild.</summary>
        public bool IsUnanswered { get; private set => setProperty(ref field, value); }

        public void Refresh() => Ask().Forget();

        public override void Resume()
        {
            guilds.IsWatched = true;
            TellIf(guilds.IsThrownOut);
            Refresh();
        }

        public override void Pause() => guilds.IsWatched = false;

        public override void Close() => views.NavigateBack(this);

        /// <summary>Only while this screen is open. Otherwise it waits for the next visit.</summary>
        void TellIf(bool isThrownOut)
        {
            if (!isThrownOut || !guilds.IsWatched)
                return;
            guilds.IsThrownOut = false;
            views.Tell(LC.GUILD_THROWN_OUT_TITLE, Localizer.L(LC.GUILD_THROWN_OUT_DESCRIPTION));
        }

        async Task Ask()
        {
            IsUnanswered = false;
            await guilds.Sync();
            IsUnanswered = !guilds.IsSynced;
        }
    }
}
