namespace Brindlefog.Framework;

/// <summary>Gives an image another colour while its parent, a toggle, is on.</summary>
public sealed class ToggleColorChanger(Image image, SKColor normal, SKColor highlighted) : Behaviour
{
    // Polls in every frame, because SetWithoutNotify raises no event.
    protected override void OnUpdate() => image.Tint = ((Toggle)Target).IsOn ? highlighted : normal;
}
