namespace Brindlefog;

/// <summary>Nobody may return her. Pressed, she leaves by herself, and is back with the next offers.</summary>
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
        bird.StopMoving();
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
