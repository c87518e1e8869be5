namespace Brindlefog;

/// <summary>A portal next to the road, with the number of portals that the player has.</summary>
sealed class PortalButton : Button
{
    readonly PortalIcon sign = new() { PinnedTo = Anchors.Top, LayoutScale = .42f };
    readonly Chip balance = new("portal") { PinnedTo = Anchors.Bottom };

    public PortalButton(Action clicked)
    {
        Clicked = clicked;
        Size = new(220, 300);
        Children = [sign, balance];
    }

    public string Balance { set => balance.Text = value; }

    protected override void OnStateChanged() => this.ScaleOnHover(sign, 1.06f);

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }
}
