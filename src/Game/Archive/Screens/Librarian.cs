namespace Brindlefog;

/// <summary>The librarian, a bookworm. Her head looks out of the pile of books.</summary>
sealed class Librarian : Image
{
    /// <summary>Seconds between two bites.</summary>
    const double Pause = 4.5;

    public Librarian() : base("archive/librarian")
    {
        IgnoresPointer = true;
        PinnedTo = Anchors.TopLeft;
        Pivot = new(.5f, 0);
        Position = new(206, -741);
        Size = new(300, 333);
    }

    /// <summary>Her tail, which sticks out of the top of the case and moves when she chews. The screen adds it behind the case.</summary>
    public Image Tail { get; } = new("archive/tail")
    {
        IgnoresPointer = true, PinnedTo = Anchors.TopLeft, Pivot = new(.4f, 0), Position = new(752, -144), Size = new(100, 75),
    };

    public void Chew()
    {
        this.ScaleTo(new Vector2(1.03f, .96f), .09).Then(() => this.ScaleTo(1, .35, Ease.OutBack));
        Tail.PunchRotation(14, .9, 8);
    }

    protected override void OnActivated() => Start(async cancellation =>
    {
        while (true)
        {
            await Stage!.Loop.Delay(Pause, cancellation);
            Chew();
        }
    });
}
