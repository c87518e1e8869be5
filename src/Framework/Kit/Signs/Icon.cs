namespace Brindlefog.Framework;

/// <summary>One of the icons in content/art/icons, such as "gold" or "settings".</summary>
public class Icon : Image
{
    public Icon(string name, float size = Measures.SmallestIcon)
    {
        Size = new(size);
        IconName = name;
    }

    public Icon(Currency currency, float size = Measures.SmallestIcon) : this(NameOf(currency), size)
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

    /// <summary>Icons carry the names of what they stand for: currencies, factions, rarities, types.</summary>
    public static string NameOf(Enum value) => value.ToString().ToLowerInvariant();
}
