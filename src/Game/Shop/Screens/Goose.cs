namespace Brindlefog;

/// <summary>Flies away when clicked, and returns when the tab with the offers is opened.</summary>
public sealed class Goose : Button
{
    readonly Image bird = new("shop/goose") { PinnedTo = Anchors.Fill };

    public Goose()
    {
        Size = new(164, 183);
        Add(bird);
    }

    public void Return()
    {
        bird.StopAnimations();
        (bird.Position, bird.Rotation, Active) = (default, 0, true);
    }

    protected override void OnClick()
    {
        Sounds.Play("Goose");
        new Sequence(bird)
            .Append(bird.PunchRotation(12, .3))
            .Append(bird.MoveTo(new(-760, 120), .9, Ease.InQuad)).Join(bird.RotateTo(18, .9))
            .Then(() => Active = false)
            .Start();
    }
}
