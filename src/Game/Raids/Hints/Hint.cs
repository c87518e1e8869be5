namespace Brindlefog;

/// <summary>A hint, and whether the player still wants to see it.</summary>
public sealed class Hint(HintConfig config, HintData data) : ViewModel
{
    public int Id => config.Id;

    /// <summary>A localization key.</summary>
    public string Title => config.Title;

    /// <summary>A localization key.</summary>
    public string Description => config.Description;

    public int SpriteId => config.SpriteId;

    public bool DontShowAgain
    {
        get => data.DontShowAgain;
        set => setProperty(() => data.DontShowAgain, value => data.DontShowAgain = value, value);
    }
}
