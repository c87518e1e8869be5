/*
 * Shows a minion's card and plays its evolution there. Changes in the view model arrive through
 * observers and two animation bindings. While isEvolving is set, ShowFigure and ShowProgress
 * return early, so the card keeps its old state as Evolve runs. Its finally block clears the flag
 * and lets ShowEvolved catch up with the view model. The figure moves from the card's content area
 * to the animation node, then to the front of the card, until PutBack returns it behind the frame.
 */
namespace Brindlefog;

/// <summary>The large card of a minion: figure, power, rarity, faction, type and shards. It also plays the evolution.</summary>
public sealed partial class DetailCardView : View<DetailCardView.VM>, ICelebration
{
    /// <summary>Seconds.</summary>
    const double LandingTime = .35, SettlingTime = 1;

    static readonly Vector2 figureSize = new(470, 440);
    static readonly Vector2 buttonSize = new(552, 108);

    readonly PortraitCard card = new(Rarity.Common, AvatarFaction.None);
    readonly Chip rarity = new("common");
    readonly Icon faction = new("", 60);
    readonly Icon type = new("", 60);
    readonly ProgressBar shards;
    readonly UpgradeButton evolutionUpgradeButton = new(ButtonColor.Gold, LC.AVATARS_EVOLUTION_PROGRESSION_EVOLVE_MINION) { ButtonSize = buttonSize };
    readonly UpgradeButton splitUpgradeButton = new(ButtonColor.Gold, LC.AVATARS_EVOLUTION_PROGRESSION_SPLIT_AVATAR) { ButtonSize = buttonSize };
    readonly DynamicFont nextUpgradeText;
    readonly MapAlert notification;
    readonly ParticleNode upgradeParticles = new("upgrade") { IsReusable = true, PinnedTo = Anchors.Top, Position = new(0, -400) };
    /// <summary>
    /// Its parent tells the phase: the content area at rest, the EvolutionAnimation while evolving,
    /// and the card itself while settling, which IsCelebrating checks.
    /// </summary>
    FigureNode? figure;
    bool isEvolving;

    public DetailCardView()
    {
        Children = [card];
        card.LevelWord.SetLocalizationKey(LC.AVATARS_SORTTYPE_POWER);
        card.Add(upgradeParticles);
        card.Details.Size = new(552, 256);
        card.Details.Position = new(34, 26);
        card.Details.Gap = 4;
        card.Details.Children =
        [
            new Row(16) { Justify = Alignment.Center, Children = [rarity, faction, type] },
            new Row(6) { Children = [new Icon("shard", 76), (shards = new ProgressBar { Grow = 1 })] },
            new Stack
            {
                Height = 112,
                Children =
                [
                    evolutionUpgradeButton, splitUpgradeButton,
                    (nextUpgradeText = new DynamicFont(FontStyle.DescriptionLight) { Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle }),
                    (notification = new MapAlert { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-10, -8) }),
                ],
            },
        ];

        Binding.Register(nameof(VM.EvolveAnimation), () =>
        {
            // Outside the active tree nothing plays and isEvolving stays false, so the observers
            // below show the new level directly.
            if (IsActiveInTree)
                Start(Evolve);
        });
        Binding.Register(nameof(VM.UpgradeAnimation), CelebrateUpgrade);
        Observe(vm => ShowFigure(vm.EvolutionLevel));
        Observe(vm => card.Level = vm.LevelText);
        Observe(vm => ShowProgress(vm.ShardsText, vm.ShardsProgress, vm.NextUpgradeText, vm.IsEvolveButtonVisible, vm.IsSplitButtonVisible));
        Observe(vm => notification.SetStatus(vm.IsEvolveAlertVisible && vm.IsEvolveButtonVisible));
    }

    /// <summary>Called with true when an evolution begins to play, and with false when it ends.</summary>
    public Action<bool>? IsEvolvingChanged { get; set; }

    /// <summary>True until the figure is behind the card's frame again.</summary>
    public bool IsCelebrating => isEvolving || figure?.Parent == card;

    public IEnumerable<Node> CelebratedNodes => [card];

    public override void Setup(VM viewModel)
    {
        (card.Rarity, card.Faction) = (viewModel.Rarity, viewModel.Faction);
        card.NameLabel.SetLocalizationKey(viewModel.Name);
        rarity.SetContent(Icon.NameOf(viewModel.Rarity), $"rarity_{Icon.NameOf(viewModel.Rarity)}", RarityColor.Get(viewModel.Rarity).Text);
        (faction.IconName, type.IconName) = (Icon.NameOf(viewModel.Faction), Icon.NameOf(viewModel.Type));
        base.Setup(viewModel);
        evolutionUpgradeButton.Setup(viewModel.EvolutionButtonViewModel);
        splitUpgradeButton.Setup(viewModel.SplitButtonViewModel);
    }

    void ShowFigure(int evolutionLevel)
    {
        // The evolution creates its own new figure, and Land sets the stars. Going on here would
        // destroy the figure that is being animated.
        if (isEvolving)
            return;
        card.Stars = evolutionLevel;
        // Shortly after an evolution it is still in front of the frame, where Show doesn't destroy it.
        figure?.Destroy();
        card.Show(figure = CreateFigure(evolutionLevel));
    }

    FigureNode CreateFigure(int evolutionLevel) => new(Figures.Find(ViewModel.Name, evolutionLevel)) { Size = figureSize };

    void ShowProgress(string text, float progress, string nextUpgrade, bool canEvolve, bool canSplit)
    {
        // Called again when the evolution has played.
        if (isEvolving)
            return;
        (shards.Text, shards.Fraction) = (text, progress);
        nextUpgradeText.Text = nextUpgrade;
        evolutionUpgradeButton.Active = canEvolve;
        splitUpgradeButton.Active = canSplit;
        nextUpgradeText.Active = !canEvolve && !canSplit;
    }

    void CelebrateUpgrade()
    {
        if (!IsActiveInTree)
            return;
        upgradeParticles.Play();
        // A figure that is already moving is left alone, so the punch doesn't interfere with a
        // running animation of its scale.
        if (figure is not null && !figure.IsAnimating())
            figure.PunchScale(.06f, .25);
    }

    /// <summary>
    /// Moves the figure to the middle of the window, evolves it there and brings it back. The button is disabled meanwhile,
    /// because a second press would pay for the next evolution.
    /// </summary>
    async Task Evolve(CancellationToken cancellation)
    {
        // The flag holds back the observers, so the visibility of the buttons and the text has to
        // be set by hand below.
        isEvolving = evolutionUpgradeButton.IsBlocked = true;
        (evolutionUpgradeButton.Active, splitUpgradeButton.Active, nextUpgradeText.Active) = (true, false, false);
        IsEvolvingChanged?.Invoke(true);
        // The count before Land raises it. It doubles as the index of the new star: with 2 stars,
        // index 2 is the third place.
        var stars = card.Stars ?? 0;
        var evolution = new EvolutionAnimation();
        try
        {
            // Needs a figure, so ShowFigure must have run before.
            var old = figure!;
            // Shortly after an evolution it is still in front of the frame.
            if (old.Parent != card.ContentArea)
                card.Show(old);
            // Position and scale are taken while the figure is still on the card, because they are
            // the target of the flight back. The scale is the length of one card unit on the
            // canvas: if the card is drawn at .8, the points (1, 0) and (0, 0) are .8 apart.
            var cardPosition = old.CanvasPosition;
            var cardScale = Vector2.Distance(card.LocalToCanvas(Vector2.UnitX), card.LocalToCanvas(Vector2.Zero));
            // Must be in the tree before Play, which reads its Stage, and must be the figure's
            // parent by then.
            FindAncestor<View>()!.Add(evolution);
            old.ReparentInPlace(evolution);
            // Outside the card the figure has to carry the card's scale itself. Land sets it back
            // to 1 once the card is the parent again.
            old.Scale = new(cardScale);
            // The field changes only when Play returns. If it is cancelled earlier, the field
            // still holds the old figure, which ShowEvolved then replaces. The lambda reads the
            // level when it is called, in the middle of the animation.
            var evolved = figure = await evolution.Play(
                old, () => CreateFigure(ViewModel.EvolutionLevel), FactionColor.Get(ViewModel.Faction).Text, ViewModel.SkillAnimation, cancellation);

            // These calls only start their tweens. They run alongside the wait in Land and take
            // the same LandingTime, so darkness, figure and star finish together.
            evolution.End(LandingTime);
            evolved.FlyTo(cardPosition, LandingTime, Ease.InQuad);
            evolved.ScaleTo(cardScale, LandingTime, Ease.InQuad);
            await Land(evolved, stars, cancellation);
        }
        finally
        {
            // By now Land has moved the figure to the card, unless the evolution was cut short.
            // The flag must be cleared before ShowEvolved, or both methods it calls would return
            // at once.
            evolution.Destroy();
            isEvolving = evolutionUpgradeButton.IsBlocked = false;
            IsEvolvingChanged?.Invoke(false);
            if (!IsDestroyed)
                ShowEvolved(wasSeen: !cancellation.IsCancellationRequested);
        }
    }

    void ShowEvolved(bool wasSeen)
    {
        // After a cancelled evolution the stars and the figure may be out of date, so both are
        // rebuilt. After a complete one Land has set them, and rebuilding would cut off the
        // settling.
        if (!wasSeen)
            ShowFigure(ViewModel.EvolutionLevel);
        ShowProgress(ViewModel.ShardsText, ViewModel.ShardsProgress, ViewModel.NextUpgradeText, ViewModel.IsEvolveButtonVisible, ViewModel.IsSplitButtonVisible);
    }

    /// <summary>The figure and its new star land on the card.</summary>
    async Task Land(FigureNode evolved, int stars, CancellationToken cancellation)
    {
        // The limit keeps the index on the last star place if the card already has all its stars.
        var starPlace = card.StarAt(Math.Min(stars, AvatarData.MAX_EVOLUTION_LEVEL - 1));
        var star = new Icon("star", 84)
        {
            PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = starPlace.Position + new Vector2(0, 260), Scale = new(2.4f), Rotation = 160,
        };
        card.Add(star);
        star.MoveTo(starPlace.Position, LandingTime, Ease.InQuad);
        star.ScaleTo(1, LandingTime, Ease.InQuad);
        star.RotateTo(0, LandingTime);
        try
        {
            await Stage!.Loop.Delay(LandingTime, cancellation);
        }
        finally
        {
            star.Destroy();
        }

        // The card itself becomes the parent, not its content area, so the figure stands in front
        // of the frame. A local scale of 1 now looks the same as cardScale did on the canvas.
        evolved.ReparentInPlace(card);
        evolved.Scale = Vector2.One;
        card.Stars = ViewModel.EvolutionLevel;
        starPlace.PunchScale(.4f, .4);
        card.Add(new ParticleNode("reward") { PinnedTo = Anchors.Top, Position = new(0, -420) });
        // Squash and rebound take .38 seconds together, so they are over before PutBack runs after
        // SettlingTime.
        evolved.ScaleTo(new Vector2(1.12f, .86f), .08).Then(() => evolved.ScaleTo(1, .3, Ease.OutBack));
        this.After(SettlingTime, () => PutBack(evolved));
    }

    /// <summary>Moves the figure behind the frame again.</summary>
    void PutBack(FigureNode shown)
    {
        // The delayed call may come too late: ShowFigure may have replaced the figure, or another
        // evolution may have taken it to its own node.
        if (figure == shown && !isEvolving)
            card.Show(shown);
    }
}
