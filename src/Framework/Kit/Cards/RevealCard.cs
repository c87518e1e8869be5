namespace Brindlefog.Framework;

/// <summary>
/// A large card that hides its face until it is revealed. With a back it turns over first, without one it shakes; then the cover over the
/// face dissolves.
/// </summary>
public class RevealCard : Node
{
    public static readonly Vector2 DefaultSize = new(424, 580);

    const double QuarterTurn = .15;
    const double Shaking = .9;
    const int Ticks = 6;
    const double Crumbling = .5;

    /// <summary>Fraction of the dissolving after which the details appear. Hardly anything hides them by then.</summary>
    const double AlmostSeen = .6;

    readonly Node? back;
    readonly Node front;
    readonly DissolveNode cover;
    readonly IReadOnlyList<Node> details;
    readonly Sticker? sticker;
    Sequence? revealing;
    Sequence? waiting;

    /// <param name="cover">Hides the face until it dissolves.</param>
    /// <param name="glow">Colour of the dissolving edge.</param>
    /// <param name="back">Seen first. Without it the cover is.</param>
    /// <param name="frame">Lies around face and cover, if the face has no frame of its own.</param>
    /// <param name="details">Parts of the face that pop up when it is almost visible.</param>
    /// <param name="sticker">Part of the face that is stamped on at the end.</param>
    public RevealCard(Node face, Node cover, SKColor glow, Node? back = null, Node? frame = null, IReadOnlyList<Node>? details = null, Sticker? sticker = null)
    {
        (this.back, this.details, this.sticker) = (back, details ?? [], sticker);
        Size = DefaultSize;
        // The card stands on something, so it turns and grows around its foot.
        Pivot = new(.5f, 0);
        front = new Node { Name = "Front", PinnedTo = Anchors.Fill, Active = back is null };
        front.Add([face, this.cover = new DissolveNode { PinnedTo = Anchors.Fill, Glow = glow, Children = [cover] }, frame]);
        Add([front, back]);
        foreach (var detail in this.details)
            detail.Scale = Vector2.Zero;
        sticker?.Alpha = 0;
    }

    public bool IsRevealed { get; private set; }

    public bool IsRevealing => revealing is { IsRunning: true };

    /// <summary>Also moves the card back to its place, because it hops and leans while it waits.</summary>
    public void Reveal(Action? revealed = null)
    {
        if (IsRevealed)
            return;
        IsRevealed = true;
        waiting?.Stop();
        this.MoveTo(Vector2.Zero, .1);
        revealing = new Sequence(this);
        if (back is null)
            Shake(revealing);
        else
            TurnOver(revealing, back);
        var start = revealing.Duration;
        revealing.Insert(start, Tween.To(() => cover.Amount, amount => cover.Amount = amount, 1f, Crumbling, Ease.Linear, cover));
        foreach (var detail in details)
            revealing.Insert(start + Crumbling * AlmostSeen, detail.ScaleTo(1, .2, Ease.OutBack));
        revealing.Then(() =>
        {
            sticker?.StampDown().Start();
            revealed?.Invoke();
        });
        revealing.Start();
    }

    /// <summary>Skips to the end of the reveal.</summary>
    public void Complete() => revealing?.Complete();

    protected override void OnActivated()
    {
        if (IsRevealed)
            return;
        Rotation = -3;
        waiting = new Sequence(this)
            .Wait(1.6)
            .Append(this.MoveYTo(26, .13)).Join(this.RotateTo(2, .13))
            .Append(this.MoveYTo(0, .27, Ease.OutBounce)).Join(this.RotateTo(-3, .27));
        waiting.Loop().Start();
    }

    protected override void OnDeactivated()
    {
        waiting?.Stop();
        Complete();
    }

    void TurnOver(Sequence sequence, Node back) => sequence
        .Append(this.RotateTo(0, QuarterTurn)).Join(back.RotateYTo(90, QuarterTurn, Ease.InQuad))
        .Call(() =>
        {
            back.Active = false;
            (front.Active, front.RotationY) = (true, 90);
        })
        .Append(front.RotateYTo(0, QuarterTurn)).Join(this.ScaleTo(1.06f, QuarterTurn))
        .Insert(2 * QuarterTurn + .2, this.ScaleTo(1, .3));

    void Shake(Sequence sequence)
    {
        const double Tick = Shaking / Ticks;
        for (var i = 0; i < Ticks; i++)
            sequence.Call(() => Sounds.Play("Spin_Tick")).Append(this.RotateTo((i % 2 == 0 ? 2 : -2) * (1 + .35f * i), Tick, Ease.InOutSine));
        sequence.Insert(0, this.ScaleTo(1.06f, Shaking));
        sequence.Append(this.RotateTo(0, .1)).Join(this.ScaleTo(1, .2, Ease.OutBack));
    }
}
