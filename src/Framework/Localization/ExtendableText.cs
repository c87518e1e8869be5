namespace Brindlefog.Framework;

/// <summary>A text that its <see cref="TextExtension"/> children can change.</summary>
public class ExtendableText(FontStyle fontStyle, string key = "") : DynamicFont(fontStyle, key)
{
    readonly List<TextExtension> extensions = [];
    string original = "";
    TextLayout? toldLayout;

    internal void Register(TextExtension extension)
    {
        extensions.Add(extension);
        Show(original);
    }

    internal void UnRegister(TextExtension extension)
    {
        extensions.Remove(extension);
        Show(original);
    }

    /// <summary>Asks the extension that was added last first.</summary>
    protected override void Show(string text)
    {
        original = text;
        for (var i = extensions.Count - 1; i >= 0; i--)
            text = extensions[i].OnBeforeChangedText(this, text);
        base.Show(text);
    }

    protected override void OnLateUpdate()
    {
        if (extensions.Count == 0 || toldLayout == Layout)
            return;
        toldLayout = Layout;
        for (var i = extensions.Count - 1; i >= 0; i--)
            extensions[i].OnAfterRebuiltText(this, original);
    }
}
