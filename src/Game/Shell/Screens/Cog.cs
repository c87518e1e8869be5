namespace Brindlefog;

/// <summary>Turns as long as something isn't there yet.</summary>
sealed class Cog : Node
{
    /// <summary>Seconds until it is seen: most answers are there before.</summary>
    const double Patience = .3;

    readonly Icon icon;

    public Cog(float size = 120)
    {
        Size = new(size);
        LetsPointerThrough = true;
        Add(icon = new Icon("settings", size) { PinnedTo = Anchors.Center });
    }

    protected override void OnActivated()
    {
        icon.RotateTo(-360, 3, Ease.Linear).Loop();
        icon.Alpha = 0;
        icon.FadeTo(1, .15).After(Patience);
    }
}
