namespace Brindlefog;

/// <summary>
/// The note of one mission, fixed with a pin, a fork or a cleaver, depending on the difficulty. Minions that are away are
/// chained to it.
/// </summary>
sealed class MissionNote : Node
{
    public static readonly Vector2 DesignSize = new(640, 320);

    const float CardScale = .585f;
    const float CardDistance = 128;
    const int MaxSpacedCards = 3;
    const float NarrowCardDistance = 86;

    /// <summary>Seconds from the animation of one note to that of the next.</summary>
    const double Stagger = .07;

    readonly Func<TavernMissionItemUI.VM> getViewModel;
    readonly Node content = new() { Size = DesignSize };
    readonly AnimationTrigger chaining;
    TavernMissionItemUI.State? shown;
    ProgressBar? progressBar;
    Image? chain;
    Image? padlock;

    /// <param name="mission">The note never shows another one.</param>
    /// <param name="getViewModel">Returns the current view model of the note's place on the board.</param>
    public MissionNote(TavernMission mission, Func<TavernMissionItemUI.VM> getViewModel)
    {
        (Id, SlotIndex, this.getViewModel) = (mission.Id, mission.Slot, getViewModel);
        (PinnedTo, Pivot, Size) = (Anchors.Top, new(.5f, 1), DesignSize);
        var title = CreateText(38, mission.Title).At(34, 25);
        // The title ends before the pin or the fork. The cleaver of a hard mission is higher up.
        (title.Size, title.Shrinks) = (new(mission.Difficulty == MissionDifficulty.Hard ? 390 : 350, 52), true);
        Children =
        [
            new Image("tavern/note-" + NameOf(mission.Difficulty)) { IgnoresPointer = true }.At(0, -60),
            title,
            content.At(0, 0),
            chaining = new AnimationTrigger(AnimateChain),
        ];
    }

    /// <summary>The id of the mission.</summary>
    public string Id { get; }

    TavernMissionItemUI.VM ViewModel => getViewModel();

    int SlotIndex { get; }

    /// <summary>The name of a difficulty in the names of pictures.</summary>
    public static string NameOf(MissionDifficulty difficulty) => difficulty switch
    {
        MissionDifficulty.Easy => "easy",
        MissionDifficulty.Medium => "middling",
        _ => "hard",
    };

    public void Show(TavernMissionItemUI.State state)
    {
        if (shown == state)
            return;
        var isLeaving = (shown, state) is (TavernMissionItemUI.State.Available, TavernMissionItemUI.State.Active);
        shown = state;
        (progressBar, chain, padlock) = (null, null, null);
        var mission = ViewModel.Mission;
        content.Children =
        [
            .. mission.Rewards.Select((reward, line) => new MissionRewardUI(reward).At(446, 76 + 54 * line)),
            .. state == TavernMissionItemUI.State.Available ? CreateOffer(mission) : CreateParty(mission, state == TavernMissionItemUI.State.Finished),
        ];
        if (isLeaving)
            chaining.Fire();
    }

    public void ShowTime(string remaining) => progressBar?.Text = remaining;

    public void ShowProgress(float progress) => progressBar?.Fraction = progress;

    /// <summary>The note falls from above into its place.</summary>
    public void Drop()
    {
        Position = new(0, Stage.Height);
        new Sequence(this) { Delay = Stagger * SlotIndex }.Append(this.MoveYTo(0, .25, Ease.OutQuad)).Append(this.PunchRotation(2, .5, vibrato: 4)).Start();
    }

    /// <summary>The note rocks as if the wind moved it.</summary>
    public void Rock()
    {
        if (!this.IsAnimating())
            this.PunchRotation(2, .6, vibrato: 4);
    }

    /// <summary>The note falls to the floor in front of everything else, and is destroyed.</summary>
    public void FlutterOff(Node screen)
    {
        IgnoresPointer = true;
        this.StopAnimations();
        ReparentInPlace(screen);
        var (start, side) = (Position, SlotIndex % 2 == 0 ? 1 : -1);
        new Sequence(this) { Delay = Stagger * SlotIndex }
            .Append(this.MoveTo(start + new Vector2(110 * side, -190), .3, Ease.InOutSine)).Join(this.RotateTo(13 * side, .3, Ease.InOutSine))
            .Append(this.MoveTo(start + new Vector2(-90 * side, -480), .35, Ease.InOutSine)).Join(this.RotateTo(-16 * side, .35, Ease.InOutSine))
            .Append(this.MoveTo(start + new Vector2(80 * side, -900), .35, Ease.InOutSine)).Join(this.RotateTo(18 * side, .35, Ease.InOutSine))
            .Join(this.FadeTo(0, .35))
            .Then(Destroy)
            .Start();
    }

    static DynamicFont CreateText(float size, string key = "") => new(FontStyle.Title3, key)
    {
        FontSize = size, Color = Palette.Ink, HasOutline = false, Horizontal = HorizontalAlignment.Left,
    };

    static DynamicFont CreateDurationText(string duration)
    {
        var text = CreateText(34).At(100, 244);
        text.Text = duration;
        return text;
    }

    /// <summary>Creates one part of a picture. The position is that of the whole picture.</summary>
    static Image CreatePart(string name, float left, float top)
    {
        var picture = Pictures.Get(name);
        return new Image(picture) { IgnoresPointer = true }.At(left + picture.Bounds.Left, top + picture.Bounds.Top);
    }

    IEnumerable<Node> CreateOffer(TavernMission mission)
    {
        // With more than three icons, smaller ones keep clear of the button.
        var iconSize = mission.Slots.Count > MaxSpacedCards ? 90 : 100;
        return
        [
            CreateText(28, LC.TAVERN_MISSION_MINIONS_REQUIRED).At(34, 78),
            .. mission.Slots.Select((slot, index) => new MissionRequirementUI(slot.Requirement, iconSize).At(30 + (iconSize + 2) * index, 122)),
            new Icon("clock", 52).At(36, 240),
            CreateDurationText(ViewModel.DurationText),
            new TextButton(ButtonColor.Blue, LC.TAVERN_MISSION_BUTTON_DETAILS, () => ViewModel.ShowDetails())
            {
                Size = new(192, 92), Sound = ButtonSFX.SoundType.Open,
            }.At(418, 206),
        ];
    }

    IEnumerable<Node> CreateParty(TavernMission mission, bool isDone)
    {
        IAvatar[] party = [.. mission.Party];
        var distance = party.Length > MaxSpacedCards ? NarrowCardDistance : CardDistance;
        foreach (var (index, minion) in party.Index())
            yield return new MissionAvatarCardUI(minion) { LayoutScale = CardScale }.At(32 + distance * index, 80);
        if (party.Length > 0)
        {
            var picture = $"tavern/chain-{Math.Min(party.Length, 4)}{(isDone ? "-open" : "")}";
            var left = party.Length == 1 ? 12 : 28;
            // Clips the chain, as if it continued behind the cards.
            chain = CreatePart(picture + "#chain", 0, 0);
            yield return new Node { Size = Pictures.Get(picture).Size, ClipsChildren = true, IgnoresPointer = true, Children = [chain] }.At(left, 78);
            yield return padlock = CreatePart(picture + "#lock", left, 78);
        }
        var (progress, time) = isDone ? (1, Localizer.L(LC.TAVERN_MISSION_FINISHED)) : (ViewModel.SliderValue, ViewModel.TimerText);
        yield return progressBar = new ProgressBar(progress, time) { Size = new(376, 46) }.At(32, 259);
        yield return isDone
            ? new TextButton(ButtonColor.Gold, LC.TAVERN_MISSION_BUTTON_COLLECT, UnchainAndClaim) { Size = new(204, 100) }.At(414, 200)
            : new TextButton(ButtonColor.Green, LC.TAVERN_MISSION_FINISH_NOW, () => ViewModel.Finish())
            {
                Size = new(200, 120), Price = ViewModel.FinishText, TextSize = 30, Sound = ButtonSFX.SoundType.Purchase,
            }.At(418, 184);
    }

    /// <summary>The chain slides across the cards, and the padlock appears.</summary>
    Animation? AnimateChain()
    {
        if (chain is null || padlock is null)
            return null;
        var end = chain.Position.X;
        chain.Position -= new Vector2(chain.Width, 0);
        (chain.Alpha, padlock.Scale) = (0, Vector2.Zero);
        return new Sequence(this)
            .Wait(.25)
            .Append(chain.MoveXTo(end, .35, Ease.OutQuad)).Join(chain.FadeTo(1, .2))
            .Append(padlock.ScaleTo(1, .25, Ease.OutBack));
    }

    /// <summary>The padlock falls and the chain slides off. Then the reward is claimed.</summary>
    void UnchainAndClaim()
    {
        if (chain is null || padlock is null)
        {
            ViewModel.Claim();
            return;
        }
        content.IgnoresPointer = true;
        new Sequence(this)
            .Append(padlock.MoveYTo(padlock.Position.Y - 300, .35, Ease.InQuad)).Join(padlock.RotateTo(-50, .35)).Join(padlock.FadeTo(0, .35, Ease.InQuad))
            .Insert(.1, chain.MoveXTo(chain.Position.X + chain.Width, .3, Ease.InQuad)).Join(chain.FadeTo(0, .3, Ease.InQuad))
            .Then(() => ViewModel.Claim())
            .Start();
    }
}
