namespace Brindlefog;

public sealed partial class CreateGuildUI
{
    /// <summary>
    /// A guild that is about to be founded. It begins anew each time that it is opened, and waits while the player gets diamonds.
    /// </summary>
    [VMView<CreateGuildUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;

        public VM(GuildService guilds, Currencies purse, IViews views)
        {
            (this.guilds, this.views) = (guilds, views);
            follow(purse, its => IsTooDear = guilds.CreationCost.Diamonds > its.Diamonds);
        }

        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        public string CostText => Stringonicer.MakeFancyCurrencyString(guilds.CreationCost, 99);

        public GuildEmblemEditor NewEmblem() => new(guilds.Emblems, []);

        public void CreateGuild(string name, string description, GuildEmblem emblem)
        {
            if (GuildService.IsValidGuildName(name))
                Found(name, description, emblem).Forget();
            else
                views.Tell(LC.GUILD_CREATE_INVALID_INPUT_TITLE, Localizer.L(LC.GUILD_CREATE_INVALID_INPUT_DESCIPTION));
        }

        public override void Close() => views.NavigateBack(this);

        /// <summary>What was typed stays when nothing comes of it. What is paid is asked for until there is an answer.</summary>
        async Task Found(string name, string description, GuildEmblem emblem)
        {
            var result = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => guilds.CreateGuild(name, new(description, emblem)), views);
            if (result is GuildResult.Done or GuildResult.Unanswered)
                Close();
            views.Explain(result);
        }
    }
}
