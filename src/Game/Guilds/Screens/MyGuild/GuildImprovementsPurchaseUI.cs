/*
 * Builds the popup for guild improvements: a header row with the description and the guild's
 * diamond balance, above the list of improvements. The constructor creates the controls once, then
 * registers two observers that copy the balance text and the items from the view model into them.
 */
namespace Brindlefog;

public sealed partial class GuildImprovementsPurchaseUI : Popup<GuildImprovementsPurchaseUI.VM>
{
    const float DesignWidth = 1640;

    readonly DynamicFont diamonds = new(FontStyle.Value) { FontSize = 46 };
    readonly ListView<GuildImprovementItemUI, GuildImprovementItemUI.VM> list = new(() => new());

    public GuildImprovementsPurchaseUI() : base(LC.GUILD_IMPROVEMENTS_TITLE)
    {
        Content = new Column(8)
        {
            Width = 1500,
            Align = Alignment.Stretch,
            Children =
            [
                new Row
                {
                    Justify = Alignment.Stretch,
                    Padding = new(20, 0, 60, 0),
                    Children =
                    [
                        new DynamicFont(FontStyle.DescriptionLight, LC.GUILD_IMPROVEMENTS_DESCRIPTION) { Wrap = false },
                        new Row(12)
                        {
                            Children =
                            [
                                new DynamicFont(FontStyle.DescriptionLight, LC.GUILD_DONATIONS_COLLECTED_AMOUNT) { Wrap = false },
                                new Icon(Currency.Diamond, 56),
                                diamonds,
                            ],
                        },
                    ],
                },
                list,
            ],
        };
        Observe(vm => diamonds.Text = vm.DiamondsText);
        Observe(vm => list.Setup(vm.ListItems));
    }

    protected override void Arrange(Vector2 space)
    {
        // Shrinks the frame in proportion if the space is narrower than the design width, but
        // never enlarges it: 820 gives 0.5, 2000 gives 1. It is set before the base call so that
        // this layout pass uses it.
        Frame.LayoutScale = MathF.Min(1, space.X / DesignWidth);
        base.Arrange(space);
    }
}
