namespace Brindlefog;

/// <summary>A piece of advice, until the player has had enough of it.</summary>
public sealed class Hint(HintConfig config, HintData data) : ViewModel
{
    public int Id => config.Id;

    /// <summary>A key of the texts.</summary>
    public string Title => config.Title;

    /// <summary>A key of the texts.</summary>
    public string Description => config.Description;

    public int SpriteId => config.SpriteId;

    public bool DontShowAgain
    {
        get => data.DontShowAgain;
        set => setProperty(() => data.DontShowAgain, value => data.DontShowAgain = value, value);
    }
}
