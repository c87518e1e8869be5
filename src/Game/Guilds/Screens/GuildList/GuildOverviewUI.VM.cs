namespace Brindlefog;

public sealed partial class GuildOverviewUI
{
    /// <summary>For players without a guild: the list of guilds, and a button to found one.</summary>
    public sealed class VM : GuildListVM
    {
        readonly CreateGuildUI.VM createGuild;

        public VM(GuildService guilds, Currencies currencies, IViews views) : base(guilds, views)
        {
            createGuild = own(new CreateGuildUI.VM(guilds, currencies, views));
            observe(guilds, its => GuildsHeadline = Localizer.LocalizeFormatted(LC.GUILD_OVERVIEW_AVAILIBLE_GUILDS, its.TotalGuildCount));
        }

        public string GuildsHeadline { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Closes the screen that contains this part.</summary>
        public Action Leave { get; init; } = () => { };

        public void CreateGuild()
        {
            if (Guilds.CheckNotBanned())
                Views.NavigateTo(createGuild);
        }

        public override void Close() => Leave();
    }
}
