namespace Brindlefog;

/// <summary>The audience in the foreground. It jumps when a reward is taken.</summary>
sealed class Audience : Node
{
    const int Heads = 19;
    const double Ducking = .7, Jump = 1.3;

    readonly Image[] heads;
    double jumping;

    public Audience()
    {
        IgnoresPointer = true;
        Size = Vector2.Zero;
        heads = [.. Enumerable.Range(0, Heads).Select(head =>
        {
            var picture = Pictures.Get($"weekly/audience#head_{head}");
            return new Image(picture) { IgnoresPointer = true }.At(picture.Bounds.Left, picture.Bounds.Top);
        })];
        Children = heads;
    }

    public void Cheer() => jumping = Jump;

    protected override void OnUpdate()
    {
        var time = Stage!.Loop.Time;
        jumping = Math.Max(0, jumping - Stage.Loop.DeltaTime);
        for (var i = 0; i < heads.Length; i++)
        {
            // Each head has its own rhythm.
            var own = time * (1 + i * 7 % 5 * .11) + i * 1.7;
            var duck = -14 * Math.Max(0, Math.Sin(own * Ducking) - .6) / .4;
            var jump = 46 * jumping / Jump * Math.Abs(Math.Sin(own * 7));
            heads[i].Position = heads[i].Position with { Y = (float)(duck + jump) - heads[i].Picture!.Bounds.Top };
        }
    }
}
