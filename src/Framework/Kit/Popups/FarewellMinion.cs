namespace Brindlefog.Framework;

/// <summary>A minion with an umbrella and a suitcase, for questions with an answer that can't be undone.</summary>
sealed class FarewellMinion : Node
{
    public FarewellMinion()
    {
        Size = new(320, 240);
        Children =
        [
            new Image("shell/suitcase") { Width = 128, PinnedTo = Anchors.BottomRight, Position = new(0, 2) },
            new FigureNode(Figures.Find("mizzlepuff")) { Size = new(220, 240), PinnedTo = Anchors.BottomLeft },
        ];
    }
}
