namespace Brindlefog.Framework;

/// <summary>Changes the text of its parent, an <see cref="ExtendableText"/>, or reacts to its layout.</summary>
public abstract class TextExtension : Behaviour
{
    ExtendableText? text;

    /// <param name="original">The text, with the changes of the extensions that were called before.</param>
    /// <returns>The text to show instead.</returns>
    public virtual string OnBeforeChangedText(ExtendableText text, string original) => original;

    /// <summary>Called when the text has a new layout.</summary>
    /// <param name="original">The text without any extension's changes.</param>
    public virtual void OnAfterRebuiltText(ExtendableText text, string original) { }

    protected override void OnCreated()
    {
        text = (ExtendableText)Target;
        text.Register(this);
    }

    protected override void OnDestroyed()
    {
        if (text.Exists())
            text.UnRegister(this);
    }
}
