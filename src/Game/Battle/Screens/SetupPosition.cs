namespace Brindlefog;

/// <summary>
/// A place on the ground before the fight. It has an area to drag or click what stands there, and one to drop something. It knows
/// nothing of units and traps: its owner sets its look and its state.
/// </summary>
sealed class SetupPosition : Node
{
    static readonly Picture lit = Pictures.Get("fight/place-lit");

    readonly Node body, ground;

    /// <param name="index">The index among the owner's places.</param>
    /// <param name="room">The size of the drop area; empty if the owner finds the drop target itself.</param>
    public SetupPosition(int index, Vector2 room = default)
    {
        Index = index;
        Size = Vector2.Zero;
        Children =
        [
            (ground = new Node { Size = room, Children = [Drop], Active = false }),
            (body = new Node { Children = [Drag, Click], Active = false }),
        ];
        body.Pointer.Cursor = PointerCursor.Hand;
        Drag.OnHoverEnter += _ => IsHovered = true;
        Drag.OnHoverExit += _ => IsHovered = false;
    }

    public int Index { get; }

    public Drag2D Drag { get; } = new();

    public Click2D Click { get; } = new();

    public Drop2D Drop { get; } = new();

    /// <summary>Whether the pointer is over the unit or trap on this place.</summary>
    public bool IsHovered { get; private set; }

    /// <summary>The picture on the ground; null for none.</summary>
    public Picture? GroundPicture { get; set => SetAndRedraw(ref field, value); }

    /// <summary>The picture of the trap on this place; null for none.</summary>
    public Picture? TrapPicture { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Shows a spotlight instead of <see cref="GroundPicture"/>.</summary>
    public bool IsLit { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Whether something can be dropped here. Meanwhile the unit or trap on this place ignores the pointer.</summary>
    public bool IsInteractable
    {
        get => ground.Active;
        set
        {
            ground.Active = value;
            body.IgnoresPointer = value;
        }
    }

    /// <summary>Sets the area in which the unit or trap on this place can be clicked and dragged; null if there is none.</summary>
    /// <param name="size">In world units, above the ground.</param>
    public void SetHitArea(Vector2? size)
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
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        if ((IsLit ? lit : GroundPicture) is { } picture)
            picture.Paint(canvas, picture.Bounds, context.Alpha);
        canvas.Scale(MonoAvatar.FigureScale);
        TrapPicture?.Paint(canvas, TrapPicture.Bounds, context.Alpha);
        canvas.Restore();
    }
}
