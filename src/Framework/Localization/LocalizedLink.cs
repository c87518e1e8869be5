namespace Brindlefog.Framework;

/// <summary>Makes the button in which it stands open the address that a key has in the chosen language.</summary>
public sealed class LocalizedLink(string key) : Behaviour
{
    protected override void OnCreated() => ((Button)Target).Clicked += () => Desktop.OpenAddress(Localizer.L(key));
}
