namespace Brindlefog.Framework;

/// <summary>Gives a picture another colour while the toggle in which it stands is on.</summary>
public sealed class ToggleColorChanger(Image target, SKColor normal, SKColor highlighted) : Behaviour
{
    // A toggle that was set silently tells nobody.
    protected override void OnUpdate() => target.Tint = ((Toggle)Target).IsOn ? highlighted : normal;
}
