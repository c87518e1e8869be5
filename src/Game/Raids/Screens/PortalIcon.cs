/*
 * Layers the whirl between the back and front cutouts and turns it with the loop's time, while
 * Flash changes only its scale.
 */
namespace Brindlefog;

/// <summary>A portal with a rotating whirl.</summary>
sealed class PortalIcon : Node
{
    const double SecondsPerTurn = 9;

    readonly Cutout whirl = new("raids/portal#whirl") { PinnedTo = Anchors.TopLeft, Position = new(260, -264) };

    public PortalIcon()
    {
        Size = new(520, 560);
        IgnoresPointer = true;
        Children = [new Cutout("raids/portal#back") { PinnedTo = Anchors.TopLeft }, whirl, new Cutout("raids/portal#front") { PinnedTo = Anchors.TopLeft }];
    }

    /// <summary>Animates the use of a portal.</summary>
    public void Flash() => whirl.PunchScale(.5f, .6);

    /// <summary>
    /// Taking the fraction of a turn as a double, before the cast, keeps the angle precise however
    /// long the loop runs: 4.5 seconds give -180 degrees.
    /// </summary>
    protected override void OnUpdate() => whirl.Rotation = -(float)(Stage!.Loop.Time / SecondsPerTurn % 1 * 360);
}
