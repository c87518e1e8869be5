namespace Brindlefog;

/// <summary>A minion that performs while the volume beside it is above 0, and otherwise stands still with closed eyes.</summary>
sealed class Performer : FigureNode
{
    /// <summary>A moment of the idle animation, in the middle of a blink.</summary>
    const float EyesClosed = .76f;

    readonly string animation;
    bool? isHeard;

    public Performer(FigureLook look, string animation) : base(look)
    {
        this.animation = animation;
        Size = new(120, 148);
        // Looks at the slider beside it.
        Figure.Mirrored = true;
    }

    public bool IsHeard
    {
        set
        {
            if (isHeard == value)
                return;
            isHeard = value;
            if (value)
                Figure.Play(animation, loops: true);
            else
                Figure.Pose("idle", EyesClosed);
            Invalidate();
        }
    }
}
