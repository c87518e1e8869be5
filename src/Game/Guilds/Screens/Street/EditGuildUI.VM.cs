/*
 * Fills the edit form from the player's guild and sends motto and emblem together through Ask.
 */
namespace Brindlefog;

public sealed partial class EditGuildUI
{
    /// <summary>The admin gives the guild another motto, or another emblem for a price.</summary>
    [VMView<EditGuildUI>(IsOverlay = true)]
    public sealed class VM(GuildService guilds, Currencies purse, IViews views) : GuildFormVM(guilds, guilds.EditCost, purse, views)
    {
        public string Name => Guilds.MyGuild?.Name ?? "";

        public string Description => Guilds.MyGuild?.PublicGuildProfile.Description ?? "";

        public GuildEmblemEditor EditEmblem() =>
            new(Guilds.Emblems, Guilds.MyGuild?.UnlockedEmblemCollection ?? [], Guilds.MyGuild?.PublicGuildProfile.Emblem);

        /// <summary>
        /// Only a different emblem counts as paid: Unanswered then closes the form, while after a
        /// change of the motto alone it stays open.
        /// </summary>
        public void EditGuild(string description, GuildEmblem emblem) => Ask(
            () => Guilds.ChangeGuildProfile(new(description, emblem)), isPaid: !emblem.Equals(Guilds.MyGuild?.PublicGuildProfile.Emblem)).Forget();
    }
}
