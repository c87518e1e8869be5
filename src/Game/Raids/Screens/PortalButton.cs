namespace Brindlefog;

/// <summary>A portal next to the road, with the number of portals that the player has.</summary>
sealed class PortalButton : Button
{
    readonly PortalIcon icon = new() { PinnedTo = Anchors.Top, LayoutScale = .42f };
    readonly Chip balance = new("portal") { PinnedTo = Anchors.Bottom };

    public PortalButton(Action clicked)
    {
        Clicked = clicked;
        Size = new(220, 300);
        Children = [icon, balance];
    }

    public string Balance { set => balance.Text = value; }

    protected override void OnStateChanged() => this.ScaleOnHover(icon, 1.06f);

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }
}
