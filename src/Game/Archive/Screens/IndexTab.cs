namespace Brindlefog;

/// <summary>Sticks out of the book at the right; the paper one belongs to the open leaf.</summary>
sealed class IndexTab : Button
{
    const float Out = 11;

    public static readonly Vector2 Whole = new(150, 130);

    readonly Image paper = new("archive/index-resting") { LetsPointerThrough = true };

    /// <param name="icon">The name of an icon.</param>
    /// <param name="clicked">What it does.</param>
    public IndexTab(string icon, Action clicked)
    {
        Clicked = clicked;
        paper.Fill();
        Children = [paper];
        paper.Add(new Icon(icon, 72) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(93, -62) });
    }

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            paper.Picture = Pictures.Get(value ? "archive/index-open" : "archive/index-resting");
            paper.Position = new(value ? Out : 0, 0);
        }
    }

    protected override void OnLookChanged()
    {
        if (!IsOpen && IsActive)
            paper.MoveXTo(IsHovered || IsFocused ? Out : 0, .12).InRealTime();
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }
}
