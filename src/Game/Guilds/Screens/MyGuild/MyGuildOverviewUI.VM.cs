/*
 * Prepares the guild's profile and member list for display and handles editing and leaving. The
 * service's observer and Resume both lead to Update, which rebuilds the member entries and then
 * sets Guild. The texts, picture and colour are computed on reading and announce no change
 * themselves, so a view has to read them again when Guild changes.
 */
namespace Brindlefog;

public sealed partial class MyGuildOverviewUI
{
    /// <summary>The guild's profile and its members.</summary>
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;
        readonly EditGuildUI.VM editGuild;
        readonly Action<string> showPlayer;

        public VM(GuildDependencies dependencies)
        {
            (guilds, views, showPlayer) = (dependencies.Guilds, dependencies.Views, dependencies.ShowPlayer);
            editGuild = own(new EditGuildUI.VM(guilds, dependencies.Currencies, views));
            observe(guilds, its => Update(its.MyGuild));
        }

        /// <summary>Null while the player has no guild.</summary>
        public Guild? Guild { get; private set => setProperty(ref field, value); }

        public Picture Emblem => guilds.Emblems.GetPicture(Guild?.PublicGuildProfile.Emblem);

        public SKColor Color => guilds.Emblems.ColorOf(Guild?.PublicGuildProfile.Emblem);

        public bool CanEditGuildData => guilds.IsUserAdminOfOwnGuild;

        public string NameText => Guild?.Name ?? "";

        public string DescriptionText => Guild?.PublicGuildProfile.Description ?? "";

        public GuildLevelText Level => new(Guild);

        /// <summary>
        /// Without a guild both numbers are 0, so the text can be read at any time.
        /// </summary>
        public string MemberCountText => Localizer.LocalizeFormatted(LC.GUILD_OVERVIEW_MEMBERS, Guild?.CurrentMemberCount ?? 0, Guild?.MaxMemberCount ?? 0);

        public string CreationDateText =>
            Guild is null ? "" : Localizer.LocalizeFormatted(LC.GUILD_OVERVIEW_CREATION, Stringonicer.MakeFancyDateString(Guild.CreationTimestamp.ToLocalTime()));

        /// <summary>The admin first, then by donations.</summary>
        public IReadOnlyList<GuildMemberEntryUI.VM> MembersEntries { get; private set; } = [];

        public void EditGuild()
        {
            // Checked again on the click, since the player may have lost the admin role after the
            // button was shown.
            if (CanEditGuildData)
                views.NavigateTo(editGuild);
        }

        public void LeaveGuild()
        {
            if (Guild is not { } guild)
                return;
            // Checked before the question, so a player who can't leave gets the reason instead of
            // a confirmation that would lead nowhere.
            if (!guild.CanUserLeaveGuild(guilds.UserId))
            {
                views.ShowMessage(LC.GUILD_CANT_LEAVE_TITLE, Localizer.L(LC.GUILD_CANT_LEAVE_DESCRIPTION));
                return;
            }
            // The last member is told the guild's remaining balance; others are told the waiting
            // time for quests in a new guild. The name is escaped because players choose it and
            // the dialog would otherwise read it as markup.
            var text = guild.CurrentMemberCount == 1
                ? Localizer.LocalizeFormatted(
                    LC.GUILD_LEAVE_LAST_DESCRIPTION, Markup.Escape(guild.Name), Stringonicer.FormatNumberWithoutUnits(guild.CurrentBalance))
                : Localizer.LocalizeFormatted(
                    LC.GUILD_LEAVE_DESCRIPTION, Markup.Escape(guild.Name), Stringonicer.FormatTime(guilds.QuestService.NewMemberParticipationCooldown));
            views.Ask(LC.GUILD_LEAVE_TITLE, text, LC.GUILD_LEAVE, () => views.Perform(guilds.LeaveGuild).Forget());
        }

        public void OpenSupport() => views.OfferSupport();

        /// <summary>
        /// Rebuilds the entries on each return to the screen, even if the service has announced
        /// nothing since.
        /// </summary>
        public override void Resume() => Update(guilds.MyGuild);

        void Update(Guild? guild)
        {
            // Assigned before Guild because this property raises no notification: whoever reacts
            // to Guild must already find the new entries. The admin is prepended after the sorting
            // and so leads regardless of donations. Members with 50 and 900 and an admin with 100
            // come out as admin, 900, 50; equal donations are ordered by latest login. Without a
            // guild the list is empty.
            MembersEntries =
            [
                .. guild?.MembersOnly
                    .OrderByDescending(member => member.TotalDonationsInCurrentGuild)
                    .ThenByDescending(member => member.LastLoginInTimestamp)
                    .Prepend(guild.CurrentAdmin)
                    // There may be no admin.
                    .OfType<GuildMember>()
                    .Select(member => new GuildMemberEntryUI.VM(member, guild, guilds, views, showPlayer)) ?? [],
            ];
            Guild = guild;
        }
    }
}
