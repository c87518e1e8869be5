namespace Brindlefog.Framework;

/// <summary>
/// Makes the button in which it stands open the address that a key has in the chosen language. Without an address there is no button.
/// </summary>
public sealed class LocalizedLink(string key) : Behaviour
{
    /// <summary>Whether whoever publishes the game has said where that is.</summary>
    public static bool LeadsAnywhere(string key) => Localizer.L(key).Length > 0;

    protected override void OnCreated()
    {
        Target.Active = LeadsAnywhere(key);
        ((Button)Target).Clicked += Open;
    }

    /// <summary>Before the game there are no screens that could say something.</summary>
    void Open()
    {
        var address = Localizer.L(key);
        if (FindAbove<Views>() is { } views)
            views.OpenAddress(address);
        else
            Desktop.OpenAddress(address).Forget();
    }
}
