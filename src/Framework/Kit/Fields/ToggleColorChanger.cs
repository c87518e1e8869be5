namespace Brindlefog.Framework;

/// <summary>Gives an image another colour while its parent, a toggle, is on.</summary>
public sealed class ToggleColorChanger(Image target, SKColor normal, SKColor highlighted) : Behaviour
{
    // Asks in every frame, because a toggle that is set silently raises no event.
    protected override void OnUpdate() => target.Tint = ((Toggle)Target).IsOn ? highlighted : normal;
}
