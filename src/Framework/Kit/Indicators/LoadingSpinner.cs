namespace Brindlefog.Framework;

/// <summary>Spins while something is loading.</summary>
public sealed class LoadingSpinner : Node
{
    /// <summary>Seconds before it appears, because most responses arrive earlier.</summary>
    const double AppearDelay = .3;

    /// <summary>Degrees per second.</summary>
    const double Speed = 120;

    readonly Icon icon;

    public LoadingSpinner(float size = 120)
    {
        Size = new(size);
        IgnoresPointer = true;
        // The icon of the settings is a cogwheel.
        Add(icon = new Icon("settings", size) { PinnedTo = Anchors.Center });
    }

    protected override void OnActivated()
    {
        icon.StopAnimations();
        icon.Alpha = 0;
        icon.FadeTo(1, .15).After(AppearDelay);
    }

    protected override void OnUpdate() => icon.Rotation = -(float)(Stage!.Loop.Time * Speed % 360);
}
