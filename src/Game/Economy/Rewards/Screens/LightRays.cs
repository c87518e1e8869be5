namespace Brindlefog;

/// <summary>Light behind a present, once around in a minute.</summary>
public sealed class LightRays : Image
{
    const float DegreesPerSecond = 6;

    public LightRays() : base("reward/rays") => Size = new(1500);

    /// <summary>Something great is coming.</summary>
    public void Announce()
    {
        new Sequence(this).Append(this.ScaleTo(2, .35, Ease.OutQuad)).Append(this.ScaleTo(1, .5, Ease.InOutQuad)).Start();
    }

    protected override void OnUpdate() => Rotation -= DegreesPerSecond * (float)Stage!.Loop.DeltaTime;
}
