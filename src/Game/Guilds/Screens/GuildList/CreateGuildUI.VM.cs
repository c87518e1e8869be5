namespace Brindlefog;

public sealed partial class CreateGuildUI
{
    /// <summary>The form for a new guild. Starts empty, but keeps its content while the player gets diamonds in the shop.</summary>
    [VMView<CreateGuildUI>(IsOverlay = true)]
    public sealed class VM(GuildService guilds, Currencies currencies, IViews views) : GuildFormVM(guilds, guilds.CreationCost, currencies, views)
    {
        public GuildEmblemEditor CreateEmblemEditor() => new(Guilds.Emblems, unlocked: []);

        public void CreateGuild(string name, string description, GuildEmblem emblem)
        {
            if (GuildService.IsValidGuildName(name))
                Submit(() => Guilds.CreateGuild(name, new(description, emblem)), isPaid: true).Forget();
            else
                Views.ShowMessage(LC.GUILD_CREATE_INVALID_INPUT_TITLE, Localizer.L(LC.GUILD_CREATE_INVALID_INPUT_DESCIPTION));
        }
    }
}
