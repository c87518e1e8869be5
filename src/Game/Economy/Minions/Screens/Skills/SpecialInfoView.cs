/*
 * Shows the skill of one evolution as a stage with a text area below it. The constructor builds a
 * column for each of the three states in the same place and registers the observers. Setup fills
 * in the texts that depend only on the evolution's index, sets up the button and passes the view
 * model to the base class. The observers then carry names, skill, values, level and state into the
 * view, and ShowState activates the matching column and rebuilds the stage.
 */
namespace Brindlefog;

/// <summary>The skill of one evolution: a closed curtain, two minions that quarrel about the choice, or the chosen skill.</summary>
public sealed partial class SpecialInfoView : View<SpecialInfoView.VM>
{
    /// <summary>Seconds from one performance of the skill to the next, and from one move of the quarrel to the next.</summary>
    const double SkillInterval = 4, QuarrelInterval = 2.2;

    readonly SkillPreview preview = new();
    readonly DynamicFont stageText = new(FontStyle.Value) { FontSize = 28 };
    readonly Column lockedStateView;
    readonly DynamicFont unlockEvolutionText;
    readonly Column choosableStateView;
    /// <summary>
    /// The position in this array is the position in the view model's Names. The tails sit on the
    /// top side, left and right of the middle, towards the minion on that side of the stage.
    /// </summary>
    readonly SpeechBubble[] nameBubbles = [CreateBubble(.4f), CreateBubble(.6f)];
    readonly Column selectedStateView;
    readonly LevelBadge levelText = new() { LayoutScale = .86f };
    readonly DynamicFont selectedName;
    readonly DynamicFont selectedDescription;
    readonly SkillValues values = new(Alignment.Start);
    readonly UpgradeButton upgradeButton = new() { ButtonSize = new(252, 80), FillsWidth = true };

    public SpecialInfoView()
    {
        MinSize = new(400, 0);
        Children =
        [
            new SkillPreviewCard(preview, new Stack
            {
                Padding = new(22, 18, 22, 10),
                Children =
                [
                    (lockedStateView = new Column(20)
                    {
                        Children =
                        [
                            new Icon("lock", 110),
                            (unlockEvolutionText = new DynamicFont(FontStyle.SubTitle) { HasOutline = false, Horizontal = HorizontalAlignment.Center }),
                        ],
                    }),
                    (choosableStateView = new Column(20)
                    {
                        Align = Alignment.Stretch,
                        Children =
                        [
                            new Column(0)
                            {
                                // Takes the height that the button leaves; the two bubbles grow
                                // too and share it.
                                Grow = 1,
                                Align = Alignment.Stretch,
                                Children =
                                [
                                    nameBubbles[0],
                                    new DynamicFont(FontStyle.SubTitle, LC.AVATARS_SPECIALS_OR) { HasOutline = false, Horizontal = HorizontalAlignment.Center },
                                    nameBubbles[1],
                                ],
                            },
                            new TextButton(ButtonColor.Gold, LC.AVATARS_SPECIALS_CHOOSE, () => ViewModel.ShowSpecialSelection()) { Height = 96 },
                        ],
                    }),
                    (selectedStateView = new Column(4)
                    {
                        Align = Alignment.Stretch,
                        Children =
                        [
                            new Row(14)
                            {
                                Justify = Alignment.Start,
                                Children = [levelText, (selectedName = new DynamicFont(FontStyle.Title3) { HasOutline = false, Shrinks = true })],
                            },
                            (selectedDescription = new DynamicFont(FontStyle.DescriptionLight)
                            {
                                FontSize = 27, Wrap = true, Shrinks = true, Vertical = VerticalAlignment.Top, Grow = 1,
                            }),
                            values,
                            upgradeButton,
                        ],
                    }),
                ],
            }),
        ];
        // Pinned to the bottom with its pivot in its middle, the plate lies half on the stage and
        // half over the text.
        preview.Add(new StageName { PinnedTo = Anchors.Bottom, Pivot = new(.5f), Children = [stageText] });
        Observe(vm => ShowNames(vm.Names));
        Observe(vm => ShowSkill(vm.SelectedSkillDescription));
        Observe(vm => values.Setup(vm.StatRowViewModels));
        Observe(vm => levelText.Text = vm.LevelText);
        // The figure depends on the evolution level, so it is looked up together with the state,
        // and a minion that evolves gets its new look on the stage.
        Observe(vm => ShowState(vm.State, Figures.Find(vm.Minion, vm.EvolutionLevel)));
    }

    public override void Setup(VM viewModel)
    {
        // This text and the next have no observer, so they are set at each Setup.
        stageText.Text = viewModel.StageText;
        unlockEvolutionText.Text = viewModel.UnlockEvolutionText;
        upgradeButton.Setup(viewModel.UpgradeButtonModel);
        base.Setup(viewModel);
    }

    static SpeechBubble CreateBubble(float tail)
    {
        // Both bubbles grow to fill their column, but neither beyond 640 by 150.
        var bubble = new SpeechBubble { TailSide = SpeechBubble.Side.Top, TailPosition = tail, Grow = 1, MaxSize = new(640, 150) };
        // In a narrow window a long word needs the whole width.
        bubble.Padding = bubble.Padding with { Left = 14, Right = 14 };
        (bubble.Label.Horizontal, bubble.Label.Vertical) = (HorizontalAlignment.Center, VerticalAlignment.Middle);
        (bubble.Label.Wrap, bubble.Label.Shrinks) = (true, true);
        return bubble;
    }

    /// <summary>
    /// Bubbles without a name are emptied, so an empty list clears both. Names beyond the second
    /// are not shown.
    /// </summary>
    void ShowNames(IReadOnlyList<string> offered)
    {
        for (var i = 0; i < nameBubbles.Length; i++)
            nameBubbles[i].Text = offered.ElementAtOrDefault(i) ?? "";
    }

    void ShowSkill(SkillDescription? skill)
    {
        // The labels keep their old texts, which doesn't show: without a description the state is
        // never Selected, and ShowState hides their column.
        if (skill is null)
            return;
        selectedName.SetLocalizationKey(skill.Name);
        selectedDescription.SetLocalizationKey(skill.Description);
    }

    /// <summary>
    /// Rebuilds the stage from nothing for the given state, so it can run again for the same state
    /// with another look.
    /// </summary>
    void ShowState(ViewState state, FigureLook look)
    {
        lockedStateView.Active = state == ViewState.Locked;
        choosableStateView.Active = state == ViewState.Choosable;
        selectedStateView.Active = state == ViewState.Selected;
        // Removes the minions of the previous state, which would otherwise stand among the new
        // ones.
        preview.Clear();
        // The curtain is closed only in the locked state, for which no minion is added below.
        preview.IsOpen = state != ViewState.Locked;
        if (state == ViewState.Selected)
        {
            preview.AddActor(look);
            preview.AnimationLoop = ("cast", SkillInterval);
        }
        else if (state == ViewState.Choosable)
        {
            // The same minion appears twice, 130 to either side. The second is mirrored, so that
            // the two face opposite ways.
            preview.AddActor(look, x: -130, height: 156);
            preview.AddActor(look, x: 130, height: 156, isMirrored: true);
            // Both play the same move every 2.2 seconds, which makes the quarrel.
            preview.AnimationLoop = ("press", QuarrelInterval);
        }
    }

    /// <summary>A plate on the edge of the stage.</summary>
    sealed class StageName() : Stack(new EdgeInsets(22, 8))
    {
        /// <summary>
        /// Keeps the plate as wide as its text and padding instead of stretching it along the edge.
        /// </summary>
        protected override bool StretchesByDefault => false;

        protected override void OnDraw(DrawContext context)
        {
            // Draws the dark box first and a smaller one on it, so a rim 5 wide remains: a plate
            // of 200 by 50 gets an inner box of 190 by 40. Both colours take the alpha of the
            // context, so the plate fades along with its surroundings.
            context.Canvas.DrawBox(0, 0, Size.X, Size.Y, 14, Palette.Ink.MultiplyAlpha(context.Alpha));
            context.Canvas.DrawBox(5, 5, Size.X - 10, Size.Y - 10, 10, Palette.RibbonTail.MultiplyAlpha(context.Alpha));
        }
    }
}
