namespace Brindlefog;

/// <summary>Puts everybody into a square, one in a frame: at once they would stop the game.</summary>
/// <param name="looks">An entry without a look leaves its place free.</param>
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
            Add(new WorldArt { Position = new(Spacing * (i % side) - offset, offset - Spacing * (i / side)), Children = [new FigureNode(look)] });
            await MainLoop.Current.EndOfFrame(active);
        }
    });
}
