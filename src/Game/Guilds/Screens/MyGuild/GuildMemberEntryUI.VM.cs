/*
 * Turns a guild member into the texts and flags of a list row, and carries out the row's actions.
 * Values are computed on each read from the member, the guild and the guild service. Both admin
 * actions take the same path: the player is asked first, and only the confirm callback starts the
 * service call.
 */
namespace Brindlefog;

public sealed partial class GuildMemberEntryUI
{
    /// <summary>A member of the player's guild. The admin can kick others, or make one of them admin.</summary>
    public sealed class VM(GuildMember member, Guild guild, GuildService guilds, IViews views, Action<string> showPlayer) : ViewModel
    {
        public bool IsAdmin => guild.IsAdmin(member.UserID);

        public bool IsOwn => member.UserID == guilds.UserId;

        public PublicProfileData Profile => guilds.ProfileOf(member);

        public string NameText => Profile.Name;

        /// <summary>
        /// False on the player's own row, so admins get no button to kick or promote themselves.
        /// </summary>
        public bool IsKickButtonEnabled => guild.IsAdmin(guilds.UserId) && !IsOwn;

        public bool IsAssignAdminRoleButtonEnabled => IsKickButtonEnabled;

        public bool HasDonations => member.TotalDonationsInCurrentGuild > 0;

        public string DonationsText => Stringonicer.MakeFancyNumberString(member.TotalDonationsInCurrentGuild);

        /// <summary>
        /// The arms are tested from top to bottom, so each needs only an upper bound. 1.5 hours
        /// counts as shortly, 23.9 hours becomes 23 because the cast truncates, 30 hours is one
        /// day, and 49 hours is 2 days.
        /// </summary>
        public string LastActiveText => Localizer.LocalizeFormatted(LC.GUILD_MEMBER_LAST_ACTIVITY, (guilds.Now - member.LastLoginInTimestamp) switch
        {
            { TotalHours: < 2 } => Localizer.L(LC.GUILD_MEMBER_LAST_ACTIVITY_SHORTLY),
            { TotalDays: < 1 } span => Localizer.LocalizeFormatted(LC.GUILD_MEMBER_LAST_ACTIVITY_HOURS, (int)span.TotalHours),
            { TotalDays: < 2 } => Localizer.L(LC.GUILD_MEMBER_LAST_ACTIVITY_ONE_DAY),
            var span => Localizer.LocalizeFormatted(LC.GUILD_MEMBER_LAST_ACTIVITY_DAYS, (int)span.TotalDays),
        });

        public void ShowProfile() => showPlayer(member.UserID);

        public void Kick() => views.Ask(
            LC.GUILD_KICK_MEMBER_POPUP_TITLE,
            Localizer.LocalizeFormatted(LC.GUILD_KICK_MEMBER_POPUP_DESCRIPTION, Markup.Escape(NameText)),
            LC.GUILD_KICK_MEMBER_BUTTON,
            () => views.Perform(() => guilds.KickMember(member.UserID)).Forget());

        public void AssignAdminRole() => views.Ask(
            LC.GUILD_ASSIGN_ADMIN_POPUP_TITLE,
            Localizer.LocalizeFormatted(LC.GUILD_ASSIGN_ADMIN_POPUP_DESCRIPTION, Markup.Escape(NameText)),
            LC.GUILD_ASSIGN_ADMIN_BUTTON,
            () => views.Perform(() => guilds.AssignAdminRole(member.UserID)).Forget());
    }
}
