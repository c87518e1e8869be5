namespace Brindlefog;

/// <summary>An artefact that floats above an anvil. A hammer strikes it at each upgrade.</summary>
sealed class Forge : RarityFrame
{
    const float Low = 50, High = 60;

    readonly ArtefactPicture artefact;
    readonly Node floating;
    readonly Image lids;
    readonly Image hammer;
    readonly AnimationTrigger blow;

    public Forge()
    {
        Children =
        [
            new Node
            {
                Size = new(480, 520),
                Children =
                [
                    new Image("minion/forge"),
                    (lids = new Image("minion/forge#lids") { IsVisible = false }),
                    (floating = new Node { Size = new(290), Children = [artefact = new ArtefactPicture { PinnedTo = Anchors.Fill, Pivot = new(.5f, 0) }] }),
                    // The pivot is the end of the handle.
                    (hammer = new Image("minion/hammer") { PinnedTo = Anchors.BottomRight, Pivot = new(.5f, 0), Position = new(-40, 190), IsVisible = false }),
                ],
            },
            (blow = new AnimationTrigger(Strike)),
        ];
    }

    public void Show(Artefact shown)
    {
        Rarity = shown.Rarity;
        artefact.Show(shown.BaseType, shown.Rarity);
    }

    /// <summary>Plays the hammer blow.</summary>
    public void Upgrade() => blow.Fire();

    protected override void OnActivated()
    {
        floating.Position = new(0, Low);
        new Sequence(floating).Append(floating.MoveYTo(High, 1, Ease.InOutQuad)).Append(floating.MoveYTo(Low, 1, Ease.InOutQuad)).Loop().Start();
    }

    protected override void OnDeactivated() => floating.StopAnimations();

    Sequence Strike()
    {
        artefact.Scale = Vector2.One;
        hammer.Rotation = -70;
        hammer.IsVisible = lids.IsVisible = true;
        return new Sequence(this)
            .Append(hammer.RotateTo(38, .09, Ease.InQuad))
            .Call(() => floating.Add(new ParticleNode("upgrade") { PinnedTo = Anchors.Bottom }))
            .Append(artefact.ScaleTo(new Vector2(1.12f, .85f), .06)).Join(hammer.RotateTo(30, .06))
            .Append(artefact.ScaleTo(1, .3, Ease.OutBack)).Join(hammer.RotateTo(-80, .2))
            .Call(() => hammer.IsVisible = lids.IsVisible = false);
    }
}
