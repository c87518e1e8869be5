namespace Brindlefog;

/// <summary>A hopper with souls. Its pipe has a window, into which a soul slides when the plan changes.</summary>
sealed class SoulHopper : Node
{
    const float SlideDistance = 74;

    readonly Cutout soul = new("replicator/hopper#soul") { PinnedTo = Anchors.Center, Rotation = -84, Scale = new(.62f) };

    public SoulHopper()
    {
        Size = new(330, 470);
        IgnoresPointer = true;
        Children =
        [
            new Image("replicator/hopper") { IgnoresPointer = true }.At(0, 0),
            new Node { Size = new(76, 38), ClipsChildren = true, IgnoresPointer = true, Children = [soul] }.At(200, 391),
        ];
        soul.Position = RestPosition;
    }

    static Vector2 RestPosition => new(-14, 0);

    /// <param name="isForward">True when souls are added, false when they are taken back.</param>
    public void AnimateSoul(bool isForward)
    {
        var offset = new Vector2(isForward ? SlideDistance : -SlideDistance, 0);
        soul.Position = RestPosition - offset;
        soul.MoveTo(RestPosition, .3, Ease.OutQuad);
    }
}
