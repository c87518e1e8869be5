/*
 * Draws the weekly quest and lets the player collect its rewards. The constructor builds all nodes
 * once, and the observers then fill them from the view model. Arrange places them for the width of
 * the screen with StairsLayout, which starts from the positions in the drawing. When a list of
 * rewards arrives, ShowSteps updates prizes and buttons, turns the progress into a position of the
 * carpet and asks for a new layout, because isNumberBesideTexts, which it sets, is only read in
 * Arrange.
 */
namespace Brindlefog;

/// <summary>The weekly quest: four stairs with a prize on each, and a stage with the minion whose shards are the last prize.</summary>
public sealed partial class WeeklyQuestsUI : View<WeeklyQuestsUI.VM>
{
    /// <summary>
    /// Also the index of the stage wherever all steps are covered, as in collectButtons,
    /// stepProgress and the rewards.
    /// </summary>
    const int Stairs = WeeklyQuests.Steps - 1;

    /// <summary>The fraction of its path to which the carpet is rolled out when each step is complete.</summary>
    static readonly float[] stepProgress = [.19f, .37f, .54f, .71f, 1];

    /// <summary>Edges that aren't stretched with the step.</summary>
    static readonly EdgeInsets stepSlices = new(60, 60, 60, 20);

    readonly Image[] steps;
    readonly Image stage = new("weekly/stage#stage") { Fit = PictureFit.Stretch, IgnoresPointer = true };

    /// <summary>Decorations on the fronts of the third and the fourth step.</summary>
    readonly Image star = CreateImage("star"), lodger = CreateImage("lodger");
    readonly Carpet carpet;
    readonly WeeklyQuestRewardDisplay[] prizes = [.. Enumerable.Range(0, Stairs).Select(_ => new WeeklyQuestRewardDisplay())];
    readonly TextButton[] collectButtons;
    readonly Audience audience = new();
    /// <summary>
    /// Name, note and last prize, drawn in front of the minion. They hang down from the edge of the
    /// stage: the pivot is at the top, and the children have negative Y positions.
    /// </summary>
    readonly Node aboveMinion;
    readonly Column questInfo;
    /// <summary>
    /// Holds nothing but the figure, because ShowMinion destroys all children.
    /// </summary>
    readonly Node minionArea = new() { Size = new(420, 306), Pivot = new(.5f, 0), IgnoresPointer = true };
    readonly Ribbon minionName = new(textSize: 50) { PinnedTo = Anchors.Top, Position = new(0, -4) };
    readonly Plate lastPrize;
    readonly Icon wonCheck = new("check", 96) { Tint = Palette.Success, PinnedTo = Anchors.Right, Position = new(-22, 0) };
    readonly Node exclusiveNote;
    readonly DynamicFont shards, lastTarget, questName, task;
    readonly TimePlate timer;
    bool isNumberBesideTexts;

    public WeeklyQuestsUI()
    {
        steps = [.. Enumerable.Range(1, Stairs).Select(step => CreateImage($"step_{step}"))];
        foreach (var step in steps)
            step.Slices = stepSlices;
        // The buttons start inactive, because ShowSteps takes a change from active to inactive for
        // a collected reward and would let the audience cheer.
        collectButtons = [.. Enumerable.Range(0, WeeklyQuests.Steps).Select(
            step => new TextButton(ButtonColor.Gold, LC.WEEKLYQUEST_BUTTON_COLLECT, () => ViewModel.TakeReward(step))
            {
                Size = step < Stairs ? new(206, 92) : new(300, 116), Pivot = new(.5f, 1), Active = false,
            })];
        // Later nodes are drawn in front of earlier ones, so the prizes lie between the carpet and
        // its roller, and the audience doesn't cover the buttons. Fields are assigned on the way,
        // so the carpet has to come before carpet.Roller.
        Children =
        [
            new Backdrop("weekly/woods") { ColorAbove = new(0xff191129), ColorBelow = new(0xff2a1f4c) },
            stage,
            .. steps,
            star,
            lodger,
            minionArea,
            carpet = new Carpet { Prizes = prizes },
            .. prizes,
            carpet.Roller,
            (aboveMinion = new Node
            {
                PinnedTo = Anchors.TopLeft,
                Pivot = new(.5f, 1),
                Size = new(620, 480),
                IgnoresPointer = true,
                Children =
                [
                    minionName,
                    (exclusiveNote = new Node
                    {
                        PinnedTo = Anchors.Fill, IgnoresPointer = true,
                        Children =
                        [
                            new DynamicFont(FontStyle.Title3, LC.WEEKLYQUEST_EXCLUSIVE_TITLE)
                            {
                                FontSize = 46, Color = Palette.Gold, PinnedTo = Anchors.Top, Position = new(0, -112),
                            },
                            new DynamicFont(FontStyle.Description, LC.WEEKLYQUEST_EXCLUSIVE_DESCRIPTION)
                            {
                                FontSize = 31, PinnedTo = Anchors.Top, Position = new(0, -172), Size = new(570, 90), Horizontal = HorizontalAlignment.Center,
                            },
                        ],
                    }),
                    (lastPrize = new Plate(8)
                    {
                        PinnedTo = Anchors.Top, Position = new(0, -290), Size = new(426, 114),
                        Children =
                        [
                            new Row(12)
                            {
                                PinnedTo = Anchors.Left, Position = new(22, 0),
                                Children = [new Icon("shard", 86), (shards = new DynamicFont(FontStyle.Title3) { FontSize = 50, Color = Palette.Text })],
                            },
                            (lastTarget = new DynamicFont(FontStyle.Title3)
                            {
                                FontSize = 40, Color = Palette.SecondaryText, PinnedTo = Anchors.Right, Position = new(-28, 0),
                            }),
                            wonCheck,
                        ],
                    }),
                ],
            }),
            audience,
            .. collectButtons,
            (questInfo = new Column(16)
            {
                Align = Alignment.Start, Justify = Alignment.Start,
                Children =
                [
                    (questName = new DynamicFont(FontStyle.Title1) { FontSize = 68, Shrinks = true, Color = Palette.Text, Horizontal = HorizontalAlignment.Left }),
                    (task = new DynamicFont(FontStyle.Description) { FontSize = 34, Horizontal = HorizontalAlignment.Left }),
                    (timer = new TimePlate()),
                ],
            }),
            new TopBar(LC.WEEKLYQUEST_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge },
        ];
        // The observers use nodes that are created in the list above, so they have to come after
        // it.
        Observe(vm => timer.Text = vm.TimerText);
        Observe(vm => questName.SetLocalizationKey(vm.Name));
        Observe(vm => task.SetLocalizationKey(vm.Description));
        Observe(vm => ShowMinion(vm.Minion));
        Observe(vm => ShowExclusiveNote(!vm.IsOver));
        Observe(vm => carpet.ProgressText = vm.ProgressText);
        Observe(vm => ShowSteps(vm.Rewards));
    }

    protected override void Arrange(Vector2 space)
    {
        // A width of 1920 gives the drawing itself, with shifts and reduction of 0. At 1440, a
        // step is 170 wide instead of 255, and the stage moves by 60 + 4 * 170 - 1090 = -350 and
        // shrinks to .84 of its width.
        var layout = new StairsLayout(space.X);
        PlaceImage(stage, layout.ShiftOf(Stairs));
        stage.Size = new(stage.Picture!.Bounds.Width * layout.StageScale, stage.Picture.Bounds.Height);
        // The decorations keep their size. A step loses width on its right, so its middle moves
        // left by half of that.
        PlaceImage(star, layout.ShiftOf(2) - layout.StepReduction / 2);
        PlaceImage(lodger, layout.ShiftOf(3) - layout.StepReduction / 2);
        for (var step = 0; step < Stairs; step++)
        {
            PlaceImage(steps[step], layout.ShiftOf(step));
            steps[step].Size = new(steps[step].Picture!.Bounds.Width - layout.StepReduction, steps[step].Picture!.Bounds.Height);
            var tread = StairsLayout.TreadOf(step);
            // The cushion is at .66 of the step, and Fit moves the number back by .19, to .47. The
            // 10 matches the height of the carpet in GetCarpetPath.
            prizes[step].At(layout.EdgeOf(step) + .66f * layout.StepWidth, tread - 10);
            prizes[step].Fit(layout.StepWidth);
            // Below a step width of 220, the button shrinks with the step: at 170, its 206 become
            // about 159.
            collectButtons[step].LayoutScale = MathF.Min(1, layout.StepWidth / 220);
            collectButtons[step].At(layout.EdgeOf(step) + layout.StepWidth / 2 - 6, tread + 106);
        }
        collectButtons[Stairs].At(layout.StageMiddle, 818);
        minionArea.At(layout.StageMiddle, 538);
        aboveMinion.At(layout.StageMiddle, 526);
        // Has to follow the loop, because the carpet reads the positions of the prizes to decide
        // which one is lifted. The progress is kept.
        carpet.SetPath(layout.GetCarpetPath());
        questInfo.At(layout.Left, 150);
        // Leaves room for the minion's number while it is level with the texts: with steps of 255,
        // the task gets 685 instead of 980.
        questInfo.Width = 4 * layout.StepWidth - (isNumberBesideTexts ? 80 : 40);
        task.Width = isNumberBesideTexts ? 3 * layout.StepWidth - 80 : questInfo.Width;
        // Keeps the audience centred. On a screen narrower than the design, the offset is
        // negative, and both sides are cut equally.
        audience.At((space.X - FixedLayout.DesignSize.X) / 2, 0);
        base.Arrange(space);
    }

    static Image CreateImage(string name) => new("weekly/stage#" + name) { IgnoresPointer = true };

    /// <summary>
    /// The bounds hold the part's place in the drawing, so an offset of 0 reproduces it.
    /// </summary>
    static void PlaceImage(Image part, float offset) => part.At(part.Picture!.Bounds.Left + offset, part.Picture.Bounds.Top);

    /// <summary>The minion is only advertised while the event is running.</summary>
    void ShowExclusiveNote(bool isRunning)
    {
        exclusiveNote.Active = isRunning;
        // Without the note, the plate moves up into its space.
        lastPrize.Position = new(0, isRunning ? -290 : -200);
    }

    void ShowMinion(AvatarConfig? minion)
    {
        minionArea.DestroyChildren();
        // Makes a mistake in the configuration obvious.
        minionName.Text = minion is null ? "ERROR!" : Localizer.L(minion.Name);
        if (minion is not null)
            minionArea.Add(new FigureNode(Figures.Find(minion.Name)) { PinnedTo = Anchors.Fill, IgnoresPointer = true });
    }

    void ShowSteps(IReadOnlyList<WeeklyQuestRewardData> rewards)
    {
        // The list is empty until the view model has a quest, and the loop needs an entry for each
        // step.
        if (rewards.Count < WeeklyQuests.Steps)
            return;
        // CurrentStage and StageProgress raise no change of their own, so they are read here,
        // after Rewards has been set.
        var current = ViewModel.CurrentStage;
        for (var step = 0; step < WeeklyQuests.Steps; step++)
        {
            var isReady = rewards[step].State == WeeklyQuestRewardState.Available;
            // Compares with the previous state, so it has to come before Active is overwritten.
            if (collectButtons[step].Active && !isReady)
                audience.Cheer();
            collectButtons[step].Active = isReady;
            if (step < Stairs)
                prizes[step].Show(rewards[step], ViewModel.Avatars);
        }
        var lastReward = rewards[Stairs];
        // The stage's button takes the place of the plate: it is at 818, and the plate at 526 +
        // 290 = 816 while the event runs.
        lastPrize.Active = lastReward.State != WeeklyQuestRewardState.Available;
        // The check and the target share the right side of the plate, so only one of them is
        // shown.
        wonCheck.Active = lastReward.State == WeeklyQuestRewardState.Taken;
        lastTarget.Active = !wonCheck.Active;
        shards.Text = Stringonicer.MakeFancyNumberString(lastReward.RewardData.AvatarBoni.Sum(minion => minion.Amount));
        lastTarget.Text = Stringonicer.MakeFancyNumberString(lastReward.Target);

        var start = current > 0 ? stepProgress[current - 1] : 0;
        // Steps cover unequal parts of the path. Half of the third step gives .37 + (.54 - .37) *
        // .5 = .455.
        var progress = start + (stepProgress[current] - start) * ViewModel.StageProgress;
        carpet.RollTo(progress);
        // On the way up to the stage, the minion carries the number as high as the texts about the quest.
        isNumberBesideTexts = progress is > .64f and < .92f;
        InvalidateMeasure();
    }
}
