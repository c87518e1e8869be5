/*
 * Lays a second figure with the passenger's look, reduced to its eyes, over the passenger in every
 * frame. It starts closed until Open unfolds it.
 */
namespace Brindlefog;

/// <summary>The eyes of a passenger, the only part that is visible before the lamp is lit.</summary>
sealed class EyesInTheDark : Node
{
    const string Eyes = "eyes";

    readonly Passenger owner;
    readonly Vector2 eyesPosition;
    readonly FigureNode figure;

    /// <param name="zoom">Scale of the tub.</param>
    public EyesInTheDark(Passenger owner, float zoom)
    {
        this.owner = owner;
        Size = Vector2.Zero;
        Scale = new(1, 0);
        figure = new FigureNode(owner.Look) { Scale = new(owner.FigureScale * zoom) };
        foreach (var slot in owner.Look.Skeleton.Slots)
            if (slot != Eyes)
                figure.Figure.SetPart(slot, null);
        var eyes = figure.Figure.GetSlotPosition(Eyes) * owner.FigureScale;
        eyesPosition = new(eyes.X, -eyes.Y);
        // Puts the eyes on this node's origin, so that Open unfolds them in place.
        figure.Position = -eyesPosition * zoom;
        Add(figure);
    }

    public Animation Open() => this.ScaleTo(1, .16, Ease.OutBack);

    public Animation LookAtTheOthers()
    {
        var startX = figure.Position.X;
        // Toward the parent's middle: with a width of 1340, an owner at 1016 is past 670 and gets
        // -12.
        var distance = owner.Position.X > owner.Parent!.Size.X / 2 ? -12 : 12;
        return new Sequence(this).Append(figure.MoveXTo(startX + distance, .12)).Wait(.3).Append(figure.MoveXTo(startX, .12));
    }

    protected override void OnUpdate() => CanvasPosition = owner.LocalToCanvas(eyesPosition);
}
