/*
 * Builds the achievements screen: a top bar, a row with the total progress and the account
 * buttons, and the list of cards. The constructor creates the nodes and binds the progress and the
 * cards to the view model, while Setup adds the account buttons, which need a concrete view model.
 * Show passes a new list of cards on to the list view and scrolls it back to the start.
 */
namespace Brindlefog;

/// <summary>All achievements, with one card for each chain.</summary>
public sealed partial class AchievementsUI : View<AchievementsUI.VM>
{
    public const string Background = "achievements/wall";

    readonly ProgressBar progressSlider = new() { Width = 397, Height = 64, TextSize = 38 };
    readonly DynamicFont description;
    /// <summary>
    /// Empty until Setup fills it.
    /// </summary>
    readonly Row accounts = new(12);
    /// <summary>
    /// Creates its cards with the given factory. Each takes 604 by 262, which is the card's default
    /// size plus 12 in width.
    /// </summary>
    readonly CardList<AchievementUI, AchievementUI.VM> listView;
    /// <summary>
    /// Compared by reference. Sort creates a new list on each call, so even an unchanged order
    /// counts as new and resets the scroll position. Progress within a chain keeps the list, and
    /// with it the position.
    /// </summary>
    IReadOnlyList<AchievementUI.VM>? shownCards;

    public AchievementsUI()
    {
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff4a3a8a), ColorBelow = new(0xff1d1430) },
            new TopBar(LC.ACHIEVEMENTS_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge },
            new Row(16)
            {
                PinnedTo = Anchors.TopLeft, Position = new(52, -144), Height = 84,
                Children =
                [
                    new Icon(Currency.Trophy, 80),
                    progressSlider,
                    (description = new DynamicFont(FontStyle.Description, LC.ACHIEVEMENTS_DESCRIPTION) { FontSize = 32 }),
                    accounts,
                ],
            },
            (listView = new CardList<AchievementUI, AchievementUI.VM>(() => new(), cardScale: 1)
            {
                CardSize = AchievementUI.DefaultSize + new Vector2(12, 0), Gap = 12, Padding = new(28, 24, 28, 24),
                Footer = new FigureNode(Figures.Find("Clawdette", 2)) { IgnoresPointer = true },
            }),
        ];
        listView.Fill(0, 216, 0, 0);
        Observe(vm => Show(vm.AchievementViewModels));
        Observe(vm => (progressSlider.Fraction, progressSlider.Text) = (vm.Progress, vm.ProgressText));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Replaces all buttons, so a repeated Setup doesn't add them twice.
        accounts.Children =
        [
            .. viewModel.Accounts.Select(
                account => new TextButton(ButtonColor.Blue, account.Service.NameKey, account.ShowUI) { Height = 84, TextSize = 34 }),
        ];
    }

    protected override void Arrange(Vector2 space)
    {
        // Set before the base class arranges the children, so that this pass already uses it. At
        // exactly 1600 the text is still hidden.
        description.Active = space.X > 1600;
        base.Arrange(space);
    }

    void Show(IReadOnlyList<AchievementUI.VM> cards)
    {
        // Opening the screen shows the same cards twice: when they are sorted, and at Setup.
        if (shownCards == cards)
            return;
        shownCards = cards;
        listView.Setup(cards);
        listView.Offset = Vector2.Zero;
    }
}
