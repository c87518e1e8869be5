/*
 * Supplies the edit form with the current data of the player's guild, and with empty values if
 * there is none.
 */
namespace Brindlefog;

public sealed partial class EditGuildUI
{
    /// <summary>Lets the admin change the guild's motto, or for a price its emblem.</summary>
    [VMView<EditGuildUI>(IsOverlay = true)]
    public sealed class VM(GuildService guilds, Currencies currencies, IViews views) : GuildFormVM(guilds, guilds.EditCost, currencies, views)
    {
        public string Name => Guilds.MyGuild?.Name ?? "";

        public string Description => Guilds.MyGuild?.PublicGuildProfile.Description ?? "";

        public GuildEmblemEditor CreateEmblemEditor() =>
            new(Guilds.Emblems, Guilds.MyGuild?.UnlockedEmblemCollection ?? [], Guilds.MyGuild?.PublicGuildProfile.Emblem);

        /// <summary>
        /// Only a different emblem costs something. If just the motto has changed, the emblems are
        /// equal and isPaid is false.
        /// </summary>
        public void EditGuild(string description, GuildEmblem emblem) => Submit(
            () => Guilds.ChangeGuildProfile(new(description, emblem)), isPaid: !emblem.Equals(Guilds.MyGuild?.PublicGuildProfile.Emblem)).Forget();
    }
}
