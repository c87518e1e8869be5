namespace Brindlefog;

public sealed partial class EditGuildUI
{
    /// <summary>The admin gives the guild another motto, or another emblem for a price.</summary>
    [VMView<EditGuildUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;

        public VM(GuildService guilds, Currencies purse, IViews views)
        {
            (this.guilds, this.views) = (guilds, views);
            follow(purse, its => IsTooDear = guilds.EditCost.Diamonds > its.Diamonds);
        }

        /// <summary>Another emblem.</summary>
        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        public string CostText => Stringonicer.MakeFancyCurrencyString(guilds.EditCost, 99);

        public string Name => guilds.MyGuild?.Name ?? "";

        public string Description => guilds.MyGuild?.PublicGuildProfile.Description ?? "";

        public GuildEmblemEditor EditEmblem() =>
            new(guilds.Emblems, guilds.MyGuild?.UnlockedEmblemCollection ?? [], guilds.MyGuild?.PublicGuildProfile.Emblem);

        public void EditGuild(string description, GuildEmblem emblem) => Change(description, emblem).Forget();

        public override void Close() => views.NavigateBack(this);

        /// <summary>What was written stays when nothing comes of it. What is paid is asked for until there is an answer.</summary>
        async Task Change(string description, GuildEmblem emblem)
        {
            var isPaid = !emblem.Equals(guilds.MyGuild?.PublicGuildProfile.Emblem);
            var result = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => guilds.ChangeGuildProfile(new(description, emblem)), views);
            if (result == GuildResult.Done || (result == GuildResult.Unanswered && isPaid))
                Close();
            views.Explain(result);
        }
    }
}
