/*
 * Turns one guild into texts and a picture for the popup, and lets the player join it. The texts
 * are computed from the guild when they are read; only ShowJoinButton is stored, and it is updated
 * through the observer of the guild service.
 */
namespace Brindlefog;

public sealed partial class GuildDetailPopupUI
{
    /// <summary>Details of a guild, with a button to join it.</summary>
    [VMView<GuildDetailPopupUI>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly Guild guild;
        readonly GuildService guilds;
        readonly IViews views;

        public VM(Guild guild, GuildService guilds, IViews views)
        {
            (this.guild, this.guilds, this.views) = (guild, guilds, views);
            // The button is hidden for players who are already in a guild, and for those whom this
            // guild doesn't admit.
            observe(guilds, its => ShowJoinButton = !its.IsUserInAGuild && guild.CanUserJoinGuild(guilds.UserId));
        }

        public string NameText => guild.Name;

        /// <summary>
        /// Levels are counted from 0 but shown from 1, so level 0 appears as 1.
        /// </summary>
        public string LevelText => Localizer.LocalizeFormatted(LC.GUILD_LEVEL, guild.CurrentLevel + 1);

        public string CreationDateText =>
            Localizer.LocalizeFormatted(LC.GUILD_OVERVIEW_CREATION, Stringonicer.MakeFancyDateString(guild.CreationTimestamp.ToLocalTime()));

        public string DescriptionText => guild.PublicGuildProfile.Description ?? "";

        public string MemberCountText => Localizer.LocalizeFormatted(LC.GUILD_OVERVIEW_MEMBERS, guild.CurrentMemberCount, guild.MaxMemberCount);

        /// <summary>
        /// A missing or unknown emblem gives the plain shield.
        /// </summary>
        public Picture Emblem => guilds.Emblems.GetPicture(guild.PublicGuildProfile.Emblem);

        public bool ShowJoinButton { get; private set => setProperty(ref field, value); }

        /// <summary>Closes the popup first, because the result is shown on the screen below it.</summary>
        public void Join()
        {
            Close();
            // Other failures keep their general messages. The guild's name is escaped, because the
            // message would otherwise read it as markup.
            views.Perform(
                () => guilds.JoinGuild(guild.Id),
                refused: (LC.GUILD_JOIN_FAILED_TITLE, Localizer.LocalizeFormatted(LC.GUILD_JOIN_FAILED_DESCRIPTION, Markup.Escape(guild.Name)))).Forget();
        }

        public void OpenSupport() => views.OfferSupport();

        public override void Close() => views.NavigateBack(this);
    }
}
