namespace Brindlefog;

/// <summary>Performs as long as there is something to hear, and stands still with its eyes closed when there isn't.</summary>
sealed class Performer : FigureNode
{
    /// <summary>The middle of a blink.</summary>
    const float EyesClosed = .76f;

    readonly string act;
    bool? isHeard;

    public Performer(FigureLook look, string act) : base(look)
    {
        this.act = act;
        Size = new(120, 148);
        // They look at what they are told.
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
                Figure.Play(act, loops: true);
            else
                Figure.Pose("idle", EyesClosed);
            Invalidate();
        }
    }
}
