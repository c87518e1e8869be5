namespace Brindlefog.Framework;

/// <summary>
/// Lets its parent button open a web address, which is the translated text of a key. The button is hidden if that text is empty.
/// </summary>
public sealed class LocalizedLink(string key) : Behaviour
{
    /// <summary>Whether the key has an address in the current language.</summary>
    public static bool HasAddress(string key) => Localizer.L(key).Length > 0;

    protected override void OnCreated()
    {
        Target.Active = HasAddress(key);
        ((Button)Target).Clicked += Open;
    }

    /// <summary>A button outside <see cref="Views"/> can't show a message if the browser fails.</summary>
    void Open()
    {
        var address = Localizer.L(key);
        if (FindAncestor<Views>() is { } views)
            views.OpenAddress(address);
        else
            Desktop.OpenAddress(address).Forget();
    }
}
