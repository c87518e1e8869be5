/*
 * Runs a text through its registered extensions before it is shown, and tells them when a new
 * layout exists. Adding or removing an extension starts again from the unmodified text, so their
 * changes don't pile up.
 */
namespace Brindlefog.Framework;

/// <summary>A text that its <see cref="TextExtension"/> children can change.</summary>
public class ExtendableText(FontStyle fontStyle, string key = "") : DynamicFont(fontStyle, key)
{
    readonly List<TextExtension> extensions = [];
    string original = "";
    TextLayout? reportedLayout;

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

    /// <summary>Passes the text through all extensions, the newest first.</summary>
    protected override void Show(string text)
    {
        original = text;
        for (var i = extensions.Count - 1; i >= 0; i--)
            text = extensions[i].OnBeforeChangedText(this, text);
        base.Show(text);
    }

    protected override void OnLateUpdate()
    {
        // The last reported layout is remembered so that the extensions hear of each new one once,
        // not on every update.
        if (extensions.Count == 0 || reportedLayout == Layout)
            return;
        reportedLayout = Layout;
        for (var i = extensions.Count - 1; i >= 0; i--)
            extensions[i].OnAfterRebuiltText(this, original);
    }
}
