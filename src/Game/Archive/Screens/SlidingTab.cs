namespace Brindlefog;

/// <summary>A tab that sticks out of a book: a little under the pointer, completely while it is open.</summary>
abstract class SlidingTab : Button
{
    readonly string drawing;
    readonly float openOffset, hoverOffset;
    Animation? sliding;

    /// <param name="drawing">Prefix of two pictures, "-open" and "-resting".</param>
    /// <param name="openOffset">How far the open tab sticks out.</param>
    /// <param name="hoverOffset">How far the tab sticks out under the pointer.</param>
    protected SlidingTab(string drawing, float openOffset, float hoverOffset, Action clicked)
    {
        (this.drawing, this.openOffset, this.hoverOffset, Clicked) = (drawing, openOffset, hoverOffset, clicked);
        Cover.Fill();
        Children = [Cover];
        Cover.Picture = Pictures.Get(drawing + "-resting");
    }

    public bool IsOpen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Cover.Picture = Pictures.Get(drawing + (value ? "-open" : "-resting"));
            OnOpenChanged();
            Slide(value ? openOffset : 0, .25, Ease.OutBack);
        }
    }

    /// <summary>The picture of the whole tab. Labels are its children, so that they move with it.</summary>
    protected Image Cover { get; } = new() { IgnoresPointer = true };

    protected virtual void OnOpenChanged() { }

    protected override void OnStateChanged()
    {
        if (!IsOpen)
            Slide(IsHovered || IsFocused ? hoverOffset : 0, .12, Ease.OutQuad);
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    void Slide(float offset, double seconds, Easing easing)
    {
        sliding?.Stop();
        if (IsActiveInTree)
            sliding = Cover.MoveXTo(offset, seconds, easing).InRealTime();
        else
            Cover.Position = new(offset, 0);
    }
}
