namespace Brindlefog.Framework;

/// <summary>One of the icons in content/art/icons, such as "gold" or "settings".</summary>
public class Icon : Image
{
    public Icon(string name, float size = Metrics.MinIconSize)
    {
        Size = new(size);
        IconName = name;
    }

    public Icon(Currency currency, float size = Metrics.MinIconSize) : this(NameOf(currency), size)
    {
    }

    public string IconName
    {
        get;
        set
        {
            field = value;
            Picture = value.Length > 0 ? Pictures.Get("icons/" + value) : null;
        }
    }

    /// <summary>The icon of a currency, faction, rarity or type has the name of that value.</summary>
    public static string NameOf(Enum value) => value.ToString().ToLowerInvariant();
}
