namespace Brindlefog;

/// <summary>A skill that the player can choose, played by the minion.</summary>
public sealed partial class SpecialInfoSelectionView : View<SpecialInfoSelectionView.VM>
{
    const double ShowPause = 2;

    readonly SkillPreview theatre = new();
    readonly DynamicFont selectedName;
    readonly DynamicFont selectedDescription;
    readonly SkillValues values = new(Alignment.Center);
    readonly UpgradeButton chooseButton = new(ButtonColor.Gold, LC.AVATARS_SPECIALS_CHOOSE_BTN) { ButtonSize = new(536, 100) };
    FigureNode? actor;

    public SpecialInfoSelectionView()
    {
        Size = new(616, 700);
        Children =
        [
            new SkillPreviewCard(theatre, new Column(8)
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
        Pointer.Enter += _ => Entered?.Invoke();
        Pointer.Exit += _ => Left?.Invoke();
    }

    public Action? Entered { get; init; }

    public Action? Left { get; init; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        selectedName.SetLocalizationKey(viewModel.SkillDescription.Name);
        selectedDescription.SetLocalizationKey(viewModel.SkillDescription.Description);
        values.Setup(viewModel.StatRowViewModels);
        chooseButton.Setup(viewModel.ChooseButtonViewModel);
        theatre.Clear();
        actor = theatre.Enter(Figures.Find(viewModel.Minion, viewModel.EvolutionLevel));
        theatre.Sparks = viewModel.Look.CastSparks is { Length: > 0 } sparks ? sparks : viewModel.Look.HitSparks;
        Shine();
    }

    /// <summary>Lights the stage and plays the skill.</summary>
    public void Shine()
    {
        theatre.IsInShadow = false;
        theatre.Program = (ViewModel.Look.Pose, ShowPause);
    }

    /// <summary>Darkens the stage while the player points at the other skill.</summary>
    public void Sulk()
    {
        theatre.IsInShadow = true;
        theatre.Program = default;
        if (actor?.Figure.Look.Find("hit") is { } hit)
            actor.Figure.Pose("hit", hit.Peak);
    }
}
