namespace Brindlefog;

/// <summary>Tonka in a corner of the screen, with his speech bubble.</summary>
sealed class Tonka : Node
{
    const float Tallness = 610;
    const double Rising = .35;

    /// <summary>Seconds between two searches for other speech bubbles.</summary>
    const double LookPause = .2;

    /// <summary>Space around his speech bubble, because the rings have ticks and a glow.</summary>
    const float Clearance = 24;

    /// <summary>Scales for Tonka and widths for his text, tried in this order if there is little space.</summary>
    static readonly float[] sizes = [1, .8f, .6f], widths = [600, 400];

    static readonly Picture[] moods = [.. Enum.GetValues<TonkaMood>().Select(mood => Pictures.Get("tutorial/tonka-" + Icon.NameOf(mood)))];

    readonly Node body = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f, 0) };
    readonly Image picture = new() { PinnedTo = Anchors.Fill };
    readonly SpeechBubble words = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(0, 0), Width = widths[0] };
    readonly Icon next = new("arrow", 56) { PinnedTo = Anchors.BottomRight };
    readonly List<SpeechBubble> interrupted = [];
    (Vector2 Room, Circle Target, Circle Goal, Vector2 Words) stoodFor;
    double looked;
    float lift;

    public Tonka()
    {
        this.Fill();
        IgnoresPointer = true;
        body.Add(picture);
        words.Add(next);
        Children = [body, words];
        Active = false;
    }

    public TonkaMood Mood { set => picture.Picture = moods[(int)value]; }

    public bool IsThere => Active;

    /// <summary>True if he stands on the right.</summary>
    public bool LooksLeft { get; private set; }

    /// <summary>Where the bird sits.</summary>
    public Vector2 Head => body.LocalToCanvas(new((345 / 660f - .5f) * body.Size.X, (1 - 188 / 680f) * body.Size.Y)) + new Vector2(0, 34);

    public void Say(string speech, bool isNew)
    {
        words.Label.SetText(speech, isNew);
        stoodFor = default;
    }

    /// <returns>Whether he was still talking.</returns>
    public bool FinishSentence()
    {
        if (!Active || !words.Label.IsRevealing)
            return false;
        words.Label.ShowEverythingWithoutAnimation();
        return true;
    }

    /// <summary>Shows, moves or hides him. Call this in every frame.</summary>
    /// <param name="room">Size of the canvas.</param>
    /// <param name="target">Must not be covered.</param>
    /// <param name="goal">Must not be covered, either.</param>
    /// <param name="findImportantAreas">Areas that should stay visible if there is space, with their importance.</param>
    /// <param name="isWaiting">Whether a click anywhere continues.</param>
    public void Stand(bool isThere, Vector2 room, Circle target, Circle goal, Func<IEnumerable<(Rect Place, float Worth)>> findImportantAreas, bool isWaiting)
    {
        if (isThere && !Active)
            lift = 1;
        Active = isThere;
        if (!isThere)
            return;
        next.Active = isWaiting;
        var time = (float)Stage!.Loop.RealTime;
        next.Position = new(62 + 6 * MathF.Sin(6 * time), 50);
        var wanted = (room, Rounded(target), Rounded(goal), words.Size);
        if (stoodFor != wanted)
        {
            stoodFor = wanted;
            FindPlace(room, target, goal, [.. findImportantAreas()]);
        }
        lift = MathF.Max(0, lift - Stage.Loop.RealDeltaTime / (float)Rising);
        // He moves while he talks, and sinks a little after the last word.
        body.Position = body.Position with { Y = -Tallness * lift * lift + (words.Label.IsRevealing ? 4 + 3 * MathF.Sin(14 * time) : -2) };
        words.IsVisible = lift < .3f && words.Label.Text.Length > 0;
    }

    /// <summary>Hides all other speech bubbles while he is there, because players can't follow two at a time.</summary>
    public void Interrupt(Views screens)
    {
        if (!Active || Stage!.Loop.RealTime - looked < LookPause)
            return;
        looked = Stage.Loop.RealTime;
        foreach (var other in screens.FindDescendants<SpeechBubble>(onlyActive: true))
        {
            if (other == words || !other.IsVisible)
                continue;
            other.IsVisible = false;
            interrupted.Add(other);
        }
    }

    protected override void OnDeactivated()
    {
        looked = 0;
        foreach (var other in interrupted)
            other.IsVisible = true;
        interrupted.Clear();
    }

    /// <summary>Ignores small movements, so that he doesn't jump around a pulsing button.</summary>
    static Circle Rounded(Circle circle) => new(Vector2.Round(circle.Center / 30), MathF.Round(circle.Radius / 30));

    /// <summary>Finds a place where he doesn't cover the target, and little else. Prefers the farther corner and a large size.</summary>
    void FindPlace(Vector2 room, Circle target, Circle goal, (Rect Place, float Worth)[] areas)
    {
        var prefersLeft = target.Radius <= 0 || target.Center.X > room.X / 2;
        // Without a target, the bird sits on his head.
        ReadOnlySpan<BubblePlacement> ways = target.Radius > 0 ? [BubblePlacement.OverShoulder, BubblePlacement.Beside, BubblePlacement.OverHead] : [BubblePlacement.OverShoulder, BubblePlacement.Beside];
        var (best, least) = ((Width: widths[^1], Size: sizes[^1], IsLeft: prefersLeft, Way: BubblePlacement.OverShoulder), float.MaxValue);
        foreach (var (narrowed, width) in widths.Index())
            foreach (var (shrunk, size) in sizes.Index())
                foreach (var isLeft in (ReadOnlySpan<bool>)[prefersLeft, !prefersLeft])
                    foreach (var placement in ways)
                    {
                        var (self, speech) = Place(room, width, size, isLeft, placement);
                        // In a small window he always covers something, so the smallest overlap wins.
                        var inTheWay = target.Reach(self) + target.Reach(speech) + goal.Reach(self) + goal.Reach(speech);
                        var covered = areas.Sum(area => area.Worth * Covered(area.Place, self, speech))
                            + 3 * (shrunk + narrowed) + (inTheWay > 0 ? 100 + inTheWay : 0);
                        if (covered < least)
                            (best, least) = ((width, size, isLeft, placement), covered);
                    }
        Place(room, best.Width, best.Size, best.IsLeft, best.Way);
    }

    (Rect Self, Rect Speech) Place(Vector2 room, float wordsWidth, float size, bool isLeft, BubblePlacement placement)
    {
        LooksLeft = !isLeft;
        words.Width = wordsWidth;
        var said = words.Measure();
        var height = Tallness * size;
        var width = height * 660 / 680;
        body.Size = new(width, height);
        body.Scale = new(isLeft ? 1 : -1, 1);
        body.Position = new(isLeft ? width / 2 - 30 : room.X - width / 2 + 30, 0);
        var (foot, tail) = placement switch
        {
            BubblePlacement.OverShoulder => (new Vector2(width * .42f, height * .84f), .06f),
            BubblePlacement.Beside => (new Vector2(width * .86f, height * .36f), .06f),
            _ => (new Vector2(30, height * .96f), .4f),
        };
        words.TailAt = isLeft ? tail : 1 - tail;
        words.Position = new(isLeft ? foot.X : room.X - foot.X - said.X, foot.Y);
        var (left, right) = isLeft ? (0, width - 60) : (room.X - width + 60, room.X);
        var air = new Vector2(Clearance);
        return (new(new(left, 0), new(right, height * .92f)), new(words.Position - air, words.Position + said + air));
    }

    /// <returns>0 if nothing is hidden, otherwise 1 plus the hidden part, so that less of a large area is covered.</returns>
    static float Covered(Rect area, Rect self, Rect speech)
    {
        var hidden = Common(area, self) + Common(area, speech);
        return hidden <= 0 ? 0 : 1 + hidden / (area.Size.X * area.Size.Y);
    }

    static float Common(Rect one, Rect other)
    {
        var size = Vector2.Max(Vector2.Zero, Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min));
        return size.X * size.Y;
    }

    /// <summary>Where his speech bubble is.</summary>
    enum BubblePlacement { OverShoulder, Beside, OverHead }
}
