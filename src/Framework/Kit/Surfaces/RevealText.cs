namespace Brindlefog.Framework;

/// <summary>
/// Spoken text that appears letter by letter, one paragraph at a time. Letters keep their place while they are hidden, so that no line
/// moves.
/// </summary>
public sealed class RevealText(FontStyle fontStyle = FontStyle.DescriptionDarkBlue, string key = "") : DynamicFont(fontStyle, key)
{
    /// <summary>How many letters fade in at the same time.</summary>
    const int NumCharactersFade = 3;
    const float CharsPerSecond = 50;

    /// <summary>Seconds to speed up at the start of a paragraph, and to slow down before its end.</summary>
    const float SmoothSeconds = .75f;

    /// <summary>All letters before this index are visible. The next paragraph starts here.</summary>
    int revealed;

    /// <summary>Nothing after this index is visible.</summary>
    int paragraphEnd;

    /// <summary>Letters up to this index are opaque; the next ones are fading in.</summary>
    float opaqueIndex;
    float speed;
    float elapsed;

    public bool IsRevealing { get; private set; }

    public bool IsAllRevealed => revealed >= Layout.Text.Length;

    /// <summary>Reveals the first paragraph, or shows the whole text at once. An empty text only stops the current reveal.</summary>
    public void SetText(string? text, bool animate = true)
    {
        IsRevealing = false;
        if (string.IsNullOrEmpty(text))
            return;
        SetLocalizedText(text);
        ShowUpTo(animate ? 0 : Layout.Text.Length);
        if (animate)
            RevealNextParagraph();
    }

    public void RevealNextParagraph()
    {
        if (IsRevealing || IsAllRevealed)
            return;
        IsRevealing = true;
        paragraphEnd = FindParagraphEnd();
        (opaqueIndex, speed, elapsed) = (revealed - NumCharactersFade, 0, 0);
    }

    public void ShowNextParagraphWithoutAnimation()
    {
        if (!IsAllRevealed)
            ShowUpTo(FindParagraphEnd() + 1);
    }

    public void ShowEverythingWithoutAnimation() => ShowUpTo(Layout.Text.Length);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!IsRevealing)
            return;
        if (opaqueIndex >= paragraphEnd)
        {
            ShowUpTo(paragraphEnd + 1);
            return;
        }
        var seconds = Stage!.Loop.DeltaTime;
        elapsed += seconds;
        var remainingSeconds = (paragraphEnd - opaqueIndex) / CharsPerSecond;
        // At the end it only slows down to a tenth. At a speed of 0 it would never arrive.
        if (elapsed <= SmoothSeconds)
            speed = CharsPerSecond * elapsed / SmoothSeconds;
        else if (remainingSeconds < SmoothSeconds)
            speed = CharsPerSecond * (.1f + .9f * remainingSeconds / SmoothSeconds);
        opaqueIndex = Math.Min(opaqueIndex + speed * seconds, paragraphEnd);
        Invalidate();
    }

    int FindParagraphEnd()
    {
        var lineEnd = Layout.Text.IndexOf('\n', revealed);
        return lineEnd < 0 ? Layout.Text.Length - 1 : lineEnd;
    }

    void ShowUpTo(int index)
    {
        IsRevealing = false;
        var text = Layout.Text;
        // Empty lines between paragraphs aren't paragraphs of their own.
        while (index > 0 && index < text.Length && text[index] == '\n')
            index++;
        (revealed, paragraphEnd) = (index, index - 1);
        CharacterColors = IsAllRevealed ? null : GetColor;
    }

    SKColor GetColor(int index, SKColor color)
    {
        if (index < revealed)
            return color;
        if (index > paragraphEnd)
            return color.WithAlpha(0);
        var opacity = Math.Clamp(1 - (index - opaqueIndex) / NumCharactersFade, 0, 1);
        return color.WithAlpha((byte)(color.Alpha * opacity));
    }
}
