/*
 * Shows an artefact bobbing above an anvil and plays a hammer blow on request. The bobbing moves
 * the floating node and runs from activation to deactivation, while the blow squashes the picture
 * inside that node, so the two don't fight over one property. Strike fires a trigger that gets its
 * animation from CreateStrike.
 */
namespace Brindlefog;

/// <summary>An artefact that floats above an anvil. A hammer strikes it at each upgrade.</summary>
sealed class Forge : RarityFrame
{
    const float LowestY = 50, HighestY = 60;

    readonly ArtefactPicture artefactPicture;
    readonly Node floating;
    readonly Image eyelids;
    readonly Image hammer;
    readonly AnimationTrigger strike;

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
                    // The anvil closes its eyes while the hammer strikes.
                    (eyelids = new Image("minion/forge#lids") { IsVisible = false }),
                    (floating = new Node { Size = new(290), Children = [artefactPicture = new ArtefactPicture { PinnedTo = Anchors.Fill, Pivot = new(.5f, 0) }] }),
                    // The pivot is the end of the handle.
                    (hammer = new Image("minion/hammer") { PinnedTo = Anchors.BottomRight, Pivot = new(.5f, 0), Position = new(-40, 190), IsVisible = false }),
                ],
            },
            (strike = new AnimationTrigger(CreateStrike)),
        ];
    }

    public void Show(Artefact artefact)
    {
        Rarity = artefact.Rarity;
        artefactPicture.Show(artefact.BaseType, artefact.Rarity);
    }

    public void Strike() => strike.Fire();

    protected override void OnActivated()
    {
        floating.Position = new(0, LowestY);
        // Ends where it began, at LowestY, so the loop has no visible jump.
        new Sequence(floating).Append(floating.MoveYTo(HighestY, 1, Ease.InOutQuad)).Append(floating.MoveYTo(LowestY, 1, Ease.InOutQuad)).Loop().Start();
    }

    protected override void OnDeactivated() => floating.StopAnimations();

    /// <summary>
    /// Sets the starting pose before it builds the sequence, so that no squash or angle is left
    /// over from an earlier blow. The hammer swings from -70 to 38 in .09, and only then come the
    /// sparks and the squash. The picture's pivot is on its lower edge, so it flattens downwards.
    /// The hammer is back after .2 but stays visible until the picture has sprung back after .3.
    /// </summary>
    Sequence CreateStrike()
    {
        artefactPicture.Scale = Vector2.One;
        hammer.Rotation = -70;
        hammer.IsVisible = eyelids.IsVisible = true;
        return new Sequence(this)
            .Append(hammer.RotateTo(38, .09, Ease.InQuad))
            .Call(() => floating.Add(new ParticleNode("upgrade") { PinnedTo = Anchors.Bottom }))
            .Append(artefactPicture.ScaleTo(new Vector2(1.12f, .85f), .06)).Join(hammer.RotateTo(30, .06))
            .Append(artefactPicture.ScaleTo(1, .3, Ease.OutBack)).Join(hammer.RotateTo(-80, .2))
            .Call(() => hammer.IsVisible = eyelids.IsVisible = false);
    }
}
