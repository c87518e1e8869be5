namespace Brindlefog.Framework;

/// <summary>Lets a thing jump up from its pivot whenever it appears. Whole views have transitions instead.</summary>
public class SpringIn(double seconds = .35) : Behaviour
{
    protected override void OnActivated()
    {
        Target.Scale = new Vector2(.6f);
        Target.ScaleTo(1, seconds, Ease.OutBack);
    }
}
