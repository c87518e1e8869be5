namespace Brindlefog;

/// <summary>The banner of the squad and the ground where it stands: one press for both.</summary>
public sealed class SquadCamp : Button
{
    readonly Image banner = new() { LetsPointerThrough = true, ShownAt = .8f, PinnedTo = Anchors.TopLeft };
    readonly MapAlert alert = new(72) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(116, -40) };

    public SquadCamp()
    {
        Size = new(560, 290);
        Children = [banner, alert];
    }

    public Picture Banner { set => banner.Picture = value; }

    public bool HasAlert { set => alert.SetStatus(value); }

    protected override void OnLookChanged() => this.Swell(banner, 1.06f);

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }
}
