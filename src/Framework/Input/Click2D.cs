namespace Brindlefog.Framework;

/// <summary>Raises an event for clicks on its parent in the world.</summary>
public sealed class Click2D : Behaviour
{
    double pressedAt;

    public event Action<Click2D>? OnClick;

    /// <summary>Seconds that the pointer must be held down.</summary>
    public double MinClickDuration { get; set; }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.Down += _ => pressedAt = Stage!.Loop.RealTime;
        pointer.Click += _ =>
        {
            if (IsActiveInTree && Stage!.Loop.RealTime - pressedAt >= MinClickDuration)
                OnClick?.Invoke(this);
        };
    }
}
