namespace Brindlefog.Framework;

/// <summary>A curious figure that comes up behind the frame of a popup and looks at its title.</summary>
public sealed class Peeker : Image
{
    /// <summary>Height of the figure's centre above the upper edge of the frame.</summary>
    const float HiddenY = -57, RestingY = 86;

    public Peeker() : base("kit/peeker")
    {
        PinnedTo = Anchors.Top;
        Pivot = new(.5f);
        IgnoresPointer = true;
    }

    /// <summary>One of its hands, on the upper edge of the ribbon.</summary>
    public static Image CreateHand(float x) => new("kit/fingers") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(x, 52), IgnoresPointer = true };

    protected override void OnActivated()
    {
        Position = new(0, HiddenY);
        this.MoveTo(new(0, RestingY), .45, Ease.OutBack).After(.5).InRealTime();
    }
}
