/*
 * Shows an offered skill as a card, with the minion on a stage above the name, description, values
 * and button. Setup fills the card and ends with Highlight, which starts the performance. The card
 * only reports the pointer through its callbacks; its owner decides which card to light or dim.
 * Setup must run before Highlight, which reads the view model.
 */
namespace Brindlefog;

/// <summary>A skill that the player can choose, played by the minion.</summary>
public sealed partial class SpecialInfoSelectionView : View<SpecialInfoSelectionView.VM>
{
    /// <summary>Seconds from one performance of the skill to the next.</summary>
    const double SkillInterval = 2;

    readonly SkillPreview preview = new();
    readonly DynamicFont selectedName;
    readonly DynamicFont selectedDescription;
    readonly SkillValues values = new(Alignment.Center);
    readonly UpgradeButton chooseButton = new(ButtonColor.Gold, LC.AVATARS_SPECIALS_CHOOSE_BTN) { ButtonSize = new(536, 100) };
    /// <summary>
    /// The minion now on the stage; null before the first Setup and replaced by each one.
    /// </summary>
    FigureNode? actor;

    public SpecialInfoSelectionView()
    {
        Size = new(616, 700);
        Children =
        [
            new SkillPreviewCard(preview, new Column(8)
            {
                Padding = new(26, 10, 26, 16),
                Children =
                [
                    (selectedName = new DynamicFont(FontStyle.Title3) { FontSize = 44, HasOutline = false, Shrinks = true }),
                    (selectedDescription = new DynamicFont(FontStyle.DescriptionLight)
                    {
                        FontSize = 28, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Top, Wrap = true, Shrinks = true, Grow = 1,
                    }),
                    values,
                    chooseButton,
                ],
            }),
        ];
        // The callbacks are looked up when the pointer moves, since init properties are set only
        // after this constructor has run.
        Pointer.Enter += _ => PointerEntered?.Invoke();
        Pointer.Exit += _ => PointerExited?.Invoke();
    }

    public Action? PointerEntered { get; init; }

    public Action? PointerExited { get; init; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        selectedName.SetLocalizationKey(viewModel.SkillDescription.Name);
        selectedDescription.SetLocalizationKey(viewModel.SkillDescription.Description);
        values.Setup(viewModel.StatRowViewModels);
        chooseButton.Setup(viewModel.ChooseButtonViewModel);
        // Without this, a second Setup would add another minion beside the first.
        preview.Clear();
        actor = preview.AddActor(Figures.Find(viewModel.Minion, viewModel.EvolutionLevel));
        // Skills whose cast sparks are null or empty show their hit sparks instead.
        preview.Sparks = viewModel.Look.CastSparks is { Length: > 0 } sparks ? sparks : viewModel.Look.HitSparks;
        Highlight();
    }

    /// <summary>Lights the stage and plays the skill.</summary>
    public void Highlight()
    {
        preview.IsDimmed = false;
        preview.AnimationLoop = (ViewModel.Look.Pose, SkillInterval);
    }

    /// <summary>Darkens the stage and freezes the minion as if it were hit, while the player points at the other skill.</summary>
    public void Dim()
    {
        preview.IsDimmed = true;
        // The loop is stopped first so that it doesn't play over the frozen pose.
        preview.AnimationLoop = default;
        // A look without a "hit" animation keeps its pose, and only the stage goes dark.
        if (actor?.Figure.Look.Find("hit") is { } hit)
            actor.Figure.Pose("hit", hit.Peak);
    }
}
