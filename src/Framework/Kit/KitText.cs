namespace Brindlefog.Framework;

/// <summary>A text on a control, which looks as the control says and not like one of the named styles.</summary>
public sealed class KitText : LocalizedText
{
    Func<TextStyle> look;

    public KitText(Func<TextStyle> look, string key = "") : base(key, look()) => this.look = look;

    /// <summary>Asked again when the language changes.</summary>
    public Func<TextStyle> Look
    {
        set
        {
            look = value;
            Style = value();
        }
    }

    protected override void OnLanguageChanged()
    {
        Style = look();
        base.OnLanguageChanged();
    }
}
