namespace Brindlefog.Framework;

/// <summary>
/// A large card that hides its face until it is revealed. With a back it turns over first, without one it shakes; then the cover over the
/// face dissolves.
/// </summary>
public class RevealCard : Node
{
    public static readonly Vector2 DefaultSize = new(424, 580);

    const double QuarterTurnDuration = .15;
    const double ShakeDuration = .9;
    const int ShakeCount = 6;
    const double DissolveDuration = .5;

    /// <summary>Fraction of the dissolving after which the details appear. Hardly anything hides them by then.</summary>
    const double DetailsStart = .6;

    readonly Node? back;
    readonly Node front;
    readonly DissolveNode cover;
    readonly IReadOnlyList<Node> details;
    readonly Sticker? sticker;
    Sequence? revealing;
    Sequence? idling;

    /// <param name="cover">Hides the face until it dissolves.</param>
    /// <param name="glow">Colour of the dissolving edge.</param>
    /// <param name="back">Shown first; if it is null, the cover is.</param>
    /// <param name="frame">Lies around face and cover, if the face has no frame of its own.</param>
    /// <param name="details">Parts of the face that pop up when it is almost visible.</param>
    /// <param name="sticker">Part of the face that is stamped on at the end.</param>
    public RevealCard(Node face, Node cover, SKColor glow, Node? back = null, Node? frame = null, IReadOnlyList<Node>? details = null, Sticker? sticker = null)
    {
        (this.back, this.details, this.sticker) = (back, details ?? [], sticker);
        Size = DefaultSize;
        // The card stands on something, so it rotates and scales around its lower edge.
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
        idling?.Stop();
        this.MoveTo(Vector2.Zero, .1);
        revealing = new Sequence(this);
        if (back is null)
            Shake(revealing);
        else
            TurnOver(revealing, back);
        var start = revealing.Duration;
        revealing.Insert(start, Tween.To(() => cover.Amount, amount => cover.Amount = amount, 1f, DissolveDuration, Ease.Linear, cover));
        foreach (var detail in details)
            revealing.Insert(start + DissolveDuration * DetailsStart, detail.ScaleTo(1, .2, Ease.OutBack));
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
        idling = new Sequence(this)
            .Wait(1.6)
            .Append(this.MoveYTo(26, .13)).Join(this.RotateTo(2, .13))
            .Append(this.MoveYTo(0, .27, Ease.OutBounce)).Join(this.RotateTo(-3, .27));
        idling.Loop().Start();
    }

    protected override void OnDeactivated()
    {
        idling?.Stop();
        Complete();
    }

    void TurnOver(Sequence sequence, Node back) => sequence
        .Append(this.RotateTo(0, QuarterTurnDuration)).Join(back.RotateYTo(90, QuarterTurnDuration, Ease.InQuad))
        .Call(() =>
        {
            back.Active = false;
            (front.Active, front.RotationY) = (true, 90);
        })
        .Append(front.RotateYTo(0, QuarterTurnDuration)).Join(this.ScaleTo(1.06f, QuarterTurnDuration))
        .Insert(2 * QuarterTurnDuration + .2, this.ScaleTo(1, .3));

    void Shake(Sequence sequence)
    {
        const double SingleDuration = ShakeDuration / ShakeCount;
        for (var i = 0; i < ShakeCount; i++)
            sequence.Call(() => Sounds.Play("Spin_Tick")).Append(this.RotateTo((i % 2 == 0 ? 2 : -2) * (1 + .35f * i), SingleDuration, Ease.InOutSine));
        sequence.Insert(0, this.ScaleTo(1.06f, ShakeDuration));
        sequence.Append(this.RotateTo(0, .1)).Join(this.ScaleTo(1, .2, Ease.OutBack));
    }
}
