namespace Brindlefog;

/// <summary>
/// A place on the ground before the fight: a mark, an area to take hold of whoever stands there, and one to let somebody go. It
/// knows nothing of units and traps; who owns it says what it looks like and when it can be used.
/// </summary>
sealed class SetupPosition : Node
{
    static readonly Picture lit = Pictures.Get("fight/place-lit");

    readonly Outline body, ground;

    /// <param name="index">Its number among the places of its owner.</param>
    /// <param name="room">How far around its middle something is still dropped here, where the place itself hears of that.</param>
    public SetupPosition(int index, Vector2 room = default)
    {
        Index = index;
        Size = Vector2.Zero;
        Children =
        [
            (ground = new Outline { Size = room, Children = [Drop], Active = false }),
            (body = new Outline { Children = [Drag, Click], Active = false }),
        ];
        body.Pointer.Cursor = PointerCursor.Hand;
        Drag.OnHoverEnter += _ => IsHovered = true;
        Drag.OnHoverExit += _ => IsHovered = false;
    }

    public int Index { get; }

    public Drag2D Drag { get; } = new();

    public Click2D Click { get; } = new();

    public Drop2D Drop { get; } = new();

    /// <summary>The pointer is over who stands here.</summary>
    public bool IsHovered { get; private set; }

    /// <summary>What lies on the ground; nothing for a bare spot.</summary>
    public Picture? Mark { get; set => SetLook(ref field, value); }

    /// <summary>What lies here itself.</summary>
    public Picture? Thing { get; set => SetLook(ref field, value); }

    /// <summary>Whether a lamp is on above it, in place of the mark.</summary>
    public bool IsLit { get; set => SetLook(ref field, value); }

    /// <summary>Whether something can be let go here. What stands here doesn't get in the way then.</summary>
    public bool IsInteractable
    {
        get => ground.Active;
        set
        {
            ground.Active = value;
            body.LetsPointerThrough = value;
        }
    }

    /// <summary>Somebody stands here who can be clicked and carried away, or nobody.</summary>
    /// <param name="size">Of the body above the ground, in units of the world.</param>
    public void Occupy(Vector2? size)
    {
        body.Active = size is not null;
        if (size is not { } area)
            return;
        body.Size = area;
        body.Pivot = new(.5f, .2f / area.Y);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Scale(1 / WorldArt.Unit);
        if ((IsLit ? lit : Mark) is { } mark)
            mark.Paint(canvas, mark.Bounds, context.Alpha);
        canvas.Scale(MonoAvatar.FigureScale);
        Thing?.Paint(canvas, Thing.Bounds, context.Alpha);
        canvas.Restore();
    }
}
