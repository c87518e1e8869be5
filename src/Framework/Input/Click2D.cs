namespace Brindlefog.Framework;

/// <summary>Tells of clicks on a thing in the world, if it should, only of those that were held for a while.</summary>
public sealed class Click2D : Behaviour
{
    double pressedAt;

    public event Action<Click2D>? OnClick;

    /// <summary>Seconds that the press must last.</summary>
    public double MinClickDuration { get; set; }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.Down += _ => pressedAt = Stage!.Loop.RealTime;
        pointer.Click += _ =>
        {
            if (IsActive && Stage!.Loop.RealTime - pressedAt >= MinClickDuration)
                OnClick?.Invoke(this);
        };
    }
}
