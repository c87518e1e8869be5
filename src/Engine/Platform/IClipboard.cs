namespace Engine;

/// <summary>The text that the player copied last, here or in another program.</summary>
public interface IClipboard
{
    string ClipboardText { get; set; }
}
