namespace Brindlefog;

/// <summary>Shows all minions in a square. It adds one in each frame, because all at once would freeze the game.</summary>
/// <param name="looks">Null leaves a place empty.</param>
public sealed class SpawnAllMinions(IReadOnlyList<FigureLook?> looks) : Node
{
    const int Spacing = 2;

    protected override void OnActivated() => Start(async active =>
    {
        DestroyChildren();
        var side = (int)MathF.Sqrt(looks.Count) + 1;
        var offset = Spacing * (side / 2);
        for (var i = 0; i < looks.Count; i++)
        {
            if (looks[i] is not { } look)
                continue;
            Add(new WorldCanvas { Position = new(Spacing * (i % side) - offset, offset - Spacing * (i / side)), Children = [new FigureNode(look)] });
            await MainLoop.Current.EndOfFrame(active);
        }
    });
}
