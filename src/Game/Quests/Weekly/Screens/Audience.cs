namespace Brindlefog;

/// <summary>The audience in the foreground. It jumps when a reward is taken.</summary>
sealed class Audience : Node
{
    const int Heads = 19;
    const double DuckingDepth = 14, JumpHeight = 46;

    /// <summary>Seconds.</summary>
    const double JumpTime = 1.3;

    readonly Image[] heads;
    double remainingJumpTime;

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

    public void Cheer() => remainingJumpTime = JumpTime;

    protected override void OnUpdate()
    {
        var time = Stage!.Loop.Time;
        remainingJumpTime = Math.Max(0, remainingJumpTime - Stage.Loop.DeltaTime);
        for (var i = 0; i < heads.Length; i++)
        {
            // Each head has its own rhythm.
            var headTime = time * (1 + i * 7 % 5 * .11) + i * 1.7;
            // The sine exceeds .6 only for a short time, so a head mostly rests.
            var duck = DuckingDepth * Math.Max(0, Math.Sin(headTime * .7) - .6) / .4;
            // Each jump is lower than the one before.
            var jump = JumpHeight * remainingJumpTime / JumpTime * Math.Abs(Math.Sin(headTime * 7));
            heads[i].Position = heads[i].Position with { Y = (float)(jump - duck) - heads[i].Picture!.Bounds.Top };
        }
    }
}
