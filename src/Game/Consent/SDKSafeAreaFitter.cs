namespace Brindlefog;

/// <summary>Keeps its parent, which fills the canvas, inside the screen's safe area.</summary>
public sealed class SDKSafeAreaFitter : Behaviour
{
    protected override void OnCreated()
    {
        Stage!.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Stage!.Resized -= Fit;

    void Fit()
    {
        var (canvas, safe) = (Stage!.Root.Size, Stage.SafeArea);
        Target.PinnedTo = new(Vector2.Clamp(safe.Min / canvas, Vector2.Zero, Vector2.One), Vector2.Clamp(safe.Max / canvas, Vector2.Zero, Vector2.One));
    }
}
