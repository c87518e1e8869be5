namespace Brindlefog;

/// <summary>A tab that sticks out of a book or a pile of them: a little under the pointer, and all the way while it is open.</summary>
abstract class SlidingTab : Button
{
    readonly string drawing;
    readonly float whole, hovered;
    Movement? sliding;

    /// <param name="drawing">Has two pictures: "-open" and "-resting".</param>
    /// <param name="whole">How far the open one sticks out.</param>
    /// <param name="hovered">How far one comes that is pointed at.</param>
    /// <param name="clicked">What it does.</param>
    protected SlidingTab(string drawing, float whole, float hovered, Action clicked)
    {
        (this.drawing, this.whole, this.hovered, Clicked) = (drawing, whole, hovered, clicked);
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
            Slide(value ? whole : 0, .25, Ease.OutBack);
        }
    }

    /// <summary>All of it. What is written there moves with it.</summary>
    protected Image Cover { get; } = new() { LetsPointerThrough = true };

    protected virtual void OnOpenChanged() { }

    protected override void OnLookChanged()
    {
        if (!IsOpen)
            Slide(IsHovered || IsFocused ? hovered : 0, .12, Ease.OutQuad);
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    void Slide(float way, double seconds, Easing easing)
    {
        sliding?.Stop();
        if (IsActive)
            sliding = Cover.MoveXTo(way, seconds, easing).InRealTime();
        else
            Cover.Position = new(way, 0);
    }
}
