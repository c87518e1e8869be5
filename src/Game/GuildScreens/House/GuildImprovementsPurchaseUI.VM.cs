namespace Brindlefog;

public sealed partial class GuildImprovementsPurchaseUI
{
    /// <summary>What the guild can have next for what is in its pot.</summary>
    [VMView<GuildImprovementsPurchaseUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        const double ClickPause = .5;

        readonly GuildService guilds;
        readonly IViews views;

        public VM(GuildService guilds, Currencies purse, IViews views)
        {
            (this.guilds, this.views) = (guilds, views);
            follow(guilds, its => Update(its.MyGuild, purse.Diamonds));
            follow(purse, its => Update(guilds.MyGuild, its.Diamonds));
        }

        public IReadOnlyList<GuildImprovementItemUI.VM> ListItems { get; private set => setProperty(ref field, value); } = [];

        public string DiamondsText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Meanwhile nobody buys or gives anything more.</summary>
        public bool IsWorking { get; private set => setProperty(ref field, value); }

        /// <summary>One at a time, however fast somebody clicks.</summary>
        public async Task Perform(Func<Task<GuildResult>> action)
        {
            if (IsWorking)
                return;
            IsWorking = true;
            await views.Perform(action);
            // Under the pointer there may be another button by now, and the second click of a double click is not meant for it.
            await MainLoop.Current.RealDelay(ClickPause);
            IsWorking = false;
        }

        public override void Close() => views.NavigateBack();

        /// <param name="diamonds">Of the player.</param>
        void Update(Guild? guild, long diamonds)
        {
            DiamondsText = Stringonicer.MakeFancyNumberString(guild?.CurrentBalance ?? 0);
            ListItems = [.. guild?.GetCurrentAvailableImprovementLevels().Select(level => new GuildImprovementItemUI.VM(level, guild, diamonds, guilds, this)) ?? []];
        }
    }
}
