namespace Brindlefog;

/// <summary>Tonka in a corner of the screen, with his speech bubble.</summary>
sealed class Tonka : Node
{
    const float FullHeight = 610;

    /// <summary>Size of his pictures, in their own units.</summary>
    static readonly Vector2 drawnSize = new(660, 680);

    /// <summary>The top of his head in his pictures, from their top left corner.</summary>
    static readonly Vector2 drawnHead = new(345, 188);

    const float RiseTime = .35f;

    /// <summary>Seconds between two searches for other speech bubbles.</summary>
    const double SearchInterval = .2;

    /// <summary>Space around his speech bubble, because the rings around the target and the goal have ticks and a glow.</summary>
    const float Clearance = 24;

    /// <summary>Penalty for each step to a smaller Tonka or a narrower text.</summary>
    const float ShrinkPenalty = 3;

    /// <summary>Penalty for covering the target or the goal. Usually higher than all others together.</summary>
    const float CoverPenalty = 100;

    /// <summary>Scales for Tonka and widths for his text, tried in this order if there is little space.</summary>
    static readonly float[] sizes = [1, .8f, .6f], widths = [600, 400];

    static readonly Picture[] moods = [.. Enum.GetValues<TonkaMood>().Select(mood => Pictures.Get("tutorial/tonka-" + Icon.NameOf(mood)))];

    readonly Node body = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f, 0) };
    readonly Image picture = new() { PinnedTo = Anchors.Fill };
    readonly SpeechBubble bubble = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(0, 0), Width = widths[0] };
    readonly Icon nextArrow = new("arrow", 56) { PinnedTo = Anchors.BottomRight };
    readonly List<SpeechBubble> hiddenBubbles = [];
    (Vector2 CanvasSize, Circle Target, Circle Goal, Vector2 BubbleSize) placementInputs;
    double searchedAt;
    /// <summary>1 while he is still below the window, 0 when he stands.</summary>
    float loweredFraction;

    public Tonka()
    {
        this.Fill();
        IgnoresPointer = true;
        body.Add(picture);
        bubble.Add(nextArrow);
        Children = [body, bubble];
        Active = false;
    }

    public TonkaMood Mood { set => picture.Picture = moods[(int)value]; }

    public bool IsThere => Active;

    /// <summary>True if he stands on the right.</summary>
    public bool LooksLeft { get; private set; }

    /// <summary>Where the <see cref="GuidingBird"/> sits if there is no target, on the canvas.</summary>
    public Vector2 Head =>
        body.LocalToCanvas(new((drawnHead.X / drawnSize.X - .5f) * body.Size.X, (1 - drawnHead.Y / drawnSize.Y) * body.Size.Y)) + new Vector2(0, 34);

    public void Say(string speech, bool isNew)
    {
        bubble.Label.SetText(speech, isNew);
        placementInputs = default;
    }

    /// <returns>Whether he was still talking.</returns>
    public bool FinishSentence()
    {
        if (!Active || !bubble.Label.IsRevealing)
            return false;
        bubble.Label.ShowEverythingWithoutAnimation();
        return true;
    }

    /// <summary>Shows, moves or hides him. Call this in every frame.</summary>
    /// <param name="target">Must not be covered.</param>
    /// <param name="goal">Must not be covered, either.</param>
    /// <param name="findImportantAreas">Areas that should stay visible if there is space, with their importance.</param>
    /// <param name="continuesOnAnyClick">Shows an arrow in his speech bubble.</param>
    public void UpdatePlacement(
        bool isThere, Vector2 canvasSize, Circle target, Circle goal,
        Func<IEnumerable<(Rect Area, float Importance)>> findImportantAreas, bool continuesOnAnyClick)
    {
        if (isThere && !Active)
            loweredFraction = 1;
        Active = isThere;
        if (!isThere)
            return;
        nextArrow.Active = continuesOnAnyClick;
        var time = (float)Stage!.Loop.RealTime;
        nextArrow.Position = new(62 + 6 * MathF.Sin(6 * time), 50);
        var inputs = (canvasSize, Rounded(target), Rounded(goal), bubble.Size);
        if (placementInputs != inputs)
        {
            placementInputs = inputs;
            ChoosePlacement(canvasSize, target, goal, [.. findImportantAreas()]);
        }
        loweredFraction = MathF.Max(0, loweredFraction - Stage.Loop.RealDeltaTime / RiseTime);
        // He moves while he talks, and sinks a little after the last word.
        body.Position = body.Position with { Y = -FullHeight * loweredFraction * loweredFraction + (bubble.Label.IsRevealing ? 4 + 3 * MathF.Sin(14 * time) : -2) };
        bubble.IsVisible = loweredFraction < .3f && bubble.Label.Text.Length > 0;
    }

    /// <summary>Other speech bubbles stay hidden while he is there, because players can't follow two at a time.</summary>
    public void HideOtherBubbles(Views screens)
    {
        if (!Active || Stage!.Loop.RealTime - searchedAt < SearchInterval)
            return;
        searchedAt = Stage.Loop.RealTime;
        foreach (var other in screens.FindDescendants<SpeechBubble>(onlyActive: true))
        {
            if (other == bubble || !other.IsVisible)
                continue;
            other.IsVisible = false;
            hiddenBubbles.Add(other);
        }
    }

    protected override void OnDeactivated()
    {
        searchedAt = 0;
        foreach (var other in hiddenBubbles)
            other.IsVisible = true;
        hiddenBubbles.Clear();
    }

    /// <summary>Ignores small movements, so that he doesn't jump around a pulsing button.</summary>
    static Circle Rounded(Circle circle) => new(Vector2.Round(circle.Center / 30), MathF.Round(circle.Radius / 30));

    /// <summary>Finds a position where he doesn't cover the target, and covers little else. Prefers the farther corner and a large size.</summary>
    void ChoosePlacement(Vector2 canvasSize, Circle target, Circle goal, (Rect Area, float Importance)[] areas)
    {
        var prefersLeft = target.Radius <= 0 || target.Center.X > canvasSize.X / 2;
        // Without a target, the bird sits on his head, where the speech bubble would cover it.
        ReadOnlySpan<BubblePlacement> placements = target.Radius > 0
            ? [BubblePlacement.OverShoulder, BubblePlacement.Beside, BubblePlacement.OverHead]
            : [BubblePlacement.OverShoulder, BubblePlacement.Beside];
        var (best, lowestPenalty) = ((Width: widths[^1], Size: sizes[^1], IsLeft: prefersLeft, Placement: BubblePlacement.OverShoulder), float.MaxValue);
        foreach (var (widthIndex, width) in widths.Index())
            foreach (var (sizeIndex, size) in sizes.Index())
                foreach (var isLeft in (ReadOnlySpan<bool>)[prefersLeft, !prefersLeft])
                    foreach (var placement in placements)
                    {
                        var (self, speech) = Place(canvasSize, width, size, isLeft, placement);
                        // In a small window he always covers something, so the smallest overlap wins.
                        var overlap = target.Reach(self) + target.Reach(speech) + goal.Reach(self) + goal.Reach(speech);
                        var penalty = areas.Sum(area => area.Importance * GetPenalty(area.Area, self, speech))
                            + ShrinkPenalty * (sizeIndex + widthIndex) + (overlap > 0 ? CoverPenalty + overlap : 0);
                        if (penalty < lowestPenalty)
                            (best, lowestPenalty) = ((width, size, isLeft, placement), penalty);
                    }
        Place(canvasSize, best.Width, best.Size, best.IsLeft, best.Placement);
    }

    (Rect Self, Rect Speech) Place(Vector2 canvasSize, float bubbleWidth, float size, bool isLeft, BubblePlacement placement)
    {
        LooksLeft = !isLeft;
        bubble.Width = bubbleWidth;
        var bubbleSize = bubble.Measure();
        var height = FullHeight * size;
        var width = height * drawnSize.X / drawnSize.Y;
        body.Size = new(width, height);
        body.Scale = new(isLeft ? 1 : -1, 1);
        body.Position = new(isLeft ? width / 2 - 30 : canvasSize.X - width / 2 + 30, 0);
        var (offset, tail) = placement switch
        {
            BubblePlacement.OverShoulder => (new Vector2(width * .42f, height * .84f), .06f),
            BubblePlacement.Beside => (new Vector2(width * .86f, height * .36f), .06f),
            _ => (new Vector2(30, height * .96f), .4f),
        };
        bubble.TailPosition = isLeft ? tail : 1 - tail;
        bubble.Position = new(isLeft ? offset.X : canvasSize.X - offset.X - bubbleSize.X, offset.Y);
        var (left, right) = isLeft ? (0, width - 60) : (canvasSize.X - width + 60, canvasSize.X);
        var clearance = new Vector2(Clearance);
        return (new(new(left, 0), new(right, height * .92f)), new(bubble.Position - clearance, bubble.Position + bubbleSize + clearance));
    }

    /// <returns>0 if nothing of the area is hidden, otherwise 1 plus the hidden fraction, so that he hides as little as possible.</returns>
    static float GetPenalty(Rect area, Rect self, Rect speech)
    {
        var hiddenArea = GetCommonArea(area, self) + GetCommonArea(area, speech);
        return hiddenArea <= 0 ? 0 : 1 + hiddenArea / (area.Size.X * area.Size.Y);
    }

    static float GetCommonArea(Rect one, Rect other)
    {
        var size = Vector2.Max(Vector2.Zero, Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min));
        return size.X * size.Y;
    }

    /// <summary>Where his speech bubble is.</summary>
    enum BubblePlacement { OverShoulder, Beside, OverHead }
}
