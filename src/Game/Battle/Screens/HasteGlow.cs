namespace Brindlefog;

/// <summary>A pulsing light at the window's edges during the last seconds of a fight.</summary>
sealed class HasteGlow : Node
{
    const float Most = .8f, Least = .5f;
    const double Breath = 1;

    static readonly Picture picture = Pictures.Get("fight/haste-glow");

    Sequence? breathing;

    public HasteGlow()
    {
        PinnedTo = Anchors.Fill;
        IgnoresPointer = true;
        Active = false;
    }

    public bool IsOn
    {
        set
        {
            if (Active == value)
                return;
            Active = value;
            breathing?.Stop();
            if (!value)
                return;
            Alpha = 0;
            breathing = new Sequence(this).Append(this.FadeTo(Most, Breath, Ease.Linear)).Append(this.FadeTo(Least, Breath, Ease.Linear));
            breathing.Loop().Start();
        }
    }

    protected override void OnDraw(DrawContext context) => picture.Paint(context.Canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
}
