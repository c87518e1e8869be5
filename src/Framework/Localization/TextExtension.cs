namespace Brindlefog.Framework;

/// <summary>Changes the <see cref="ExtendableText"/> in which it stands, or follows where its letters lie.</summary>
public abstract class TextExtension : Behaviour
{
    ExtendableText? text;

    /// <param name="text">In which it stands.</param>
    /// <param name="original">What is to be shown.</param>
    /// <returns>What is shown in its place.</returns>
    public virtual string OnBeforeChangedText(ExtendableText text, string original) => original;

    /// <summary>The letters have found their places.</summary>
    /// <param name="text">In which it stands.</param>
    /// <param name="original">As it was before anybody changed it.</param>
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
