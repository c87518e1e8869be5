namespace Brindlefog.Framework;

/// <summary>
/// Scales its parent up with a little swing whenever the parent is activated. For whole views use a <see cref="ViewTransition"/>.
/// </summary>
public class SpringIn(double seconds = .35) : Behaviour
{
    protected override void OnActivated()
    {
        Target.Scale = new Vector2(.6f);
        Target.ScaleTo(1, seconds, Ease.OutBack);
    }
}
