/*
 * Turns a guild into the texts, emblem and colour shown by its sign in the list or by a winner's
 * banner. The values are computed from the guild on each read and no change is announced, so a
 * view has to be set up again to show new ones.
 */
namespace Brindlefog;

public sealed partial class GuildEntryUI
{
    /// <param name="place">Counted from 0.</param>
    /// <param name="showDetails">Opens the details of a guild.</param>
    public sealed class VM(int place, Guild guild, GuildService guilds, Action<Guild> showDetails) : ViewModel
    {
        public int Place => place;

        public string PlaceText => $"{place + 1}";

        public string NameText => guild.Name;

        public string MemberCountText => $"{guild.CurrentMemberCount}/{guild.MaxMemberCount}";

        /// <summary>
        /// CurrentLevel counts from 0, so a guild at 0 is shown with level 1.
        /// </summary>
        public string LevelText => Localizer.LocalizeFormatted(LC.GUILD_LEVEL, guild.CurrentLevel + 1);

        public string XPText => Stringonicer.FormatNumberWithoutUnits(guild.CurrentXP);

        public Picture Emblem => guilds.Emblems.GetPicture(guild.PublicGuildProfile.Emblem);

        /// <summary>The base colour of its emblem.</summary>
        public SKColor Color => guilds.Emblems.ColorOf(guild.PublicGuildProfile.Emblem);

        public bool ShowJoinButton => !guilds.IsUserInAGuild && guild.CanUserJoinGuild(guilds.UserId);

        public void ShowDetails() => showDetails(guild);
    }
}
