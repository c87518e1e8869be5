/*
 * Supplies the improvements popup with the guild's balance and one item per available improvement
 * level. A change in the guild service or in the player's currencies runs Update, which rebuilds
 * the text and the whole list. All items of a list get the same ExclusiveOperation.
 */
namespace Brindlefog;

public sealed partial class GuildImprovementsPurchaseUI
{
    /// <summary>The next level of each improvement, to buy it or to donate what is missing.</summary>
    [VMView<GuildImprovementsPurchaseUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;
        readonly ExclusiveOperation operation;

        public VM(GuildService guilds, Currencies currencies, IViews views)
        {
            (this.guilds, this.views, operation) = (guilds, views, new(views));
            // Each observer takes the changed value from its own source and reads the other one
            // directly, so Update gets both whichever side changed.
            observe(guilds, its => Update(its.MyGuild, currencies.Diamonds));
            observe(currencies, its => Update(guilds.MyGuild, its.Diamonds));
        }

        public IReadOnlyList<GuildImprovementItemUI.VM> ListItems { get; private set => setProperty(ref field, value); } = [];

        public string DiamondsText { get; private set => setProperty(ref field, value); } = "";

        public override void Close() => views.NavigateBack(this);

        /// <param name="diamonds">The player's own.</param>
        void Update(Guild? guild, long diamonds)
        {
            DiamondsText = Stringonicer.MakeFancyNumberString(guild?.CurrentBalance ?? 0);
            // Without a guild the whole chain yields null, and the fallback turns that into an
            // empty list.
            ListItems =
            [
                .. guild?.GetCurrentAvailableImprovementLevels()
                    .Select(level => new GuildImprovementItemUI.VM(level, guild, diamonds, guilds, operation)) ?? [],
            ];
        }
    }
}
