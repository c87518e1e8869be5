namespace Brindlefog;

/// <summary>
/// A place for a unit or a trap before the fight. The unit or trap on it can be clicked and dragged, and others can be dropped on
/// it. Its owner sets its look and its state.
/// </summary>
sealed class SetupPosition : Node
{
    /// <summary>How far the hit area reaches below the ground position, in world units.</summary>
    public const float HitAreaBelowGround = .2f;

    static readonly Picture spotlight = Pictures.Get("fight/place-lit");

    readonly Node hitArea, dropArea;

    /// <param name="index">The index among the owner's places.</param>
    /// <param name="dropSize">The size of the drop area in world units; empty if the owner finds the drop target itself.</param>
    public SetupPosition(int index, Vector2 dropSize = default)
    {
        Index = index;
        Size = Vector2.Zero;
        Children =
        [
            (dropArea = new Node { Size = dropSize, Children = [Drop], Active = false }),
            (hitArea = new Node { Children = [Drag, Click], Active = false }),
        ];
        hitArea.Pointer.Cursor = PointerCursor.Hand;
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
    public bool AcceptsDrops
    {
        get => dropArea.Active;
        set
        {
            dropArea.Active = value;
            hitArea.IgnoresPointer = value;
        }
    }

    /// <summary>Sets the area in which the unit or trap on this place can be clicked and dragged; null if there is none.</summary>
    /// <param name="size">In world units, including <see cref="HitAreaBelowGround"/>.</param>
    public void SetHitArea(Vector2? size)
    {
        hitArea.Active = size is not null;
        if (size is not { } hitSize)
            return;
        hitArea.Size = hitSize;
        hitArea.Pivot = new(.5f, HitAreaBelowGround / hitSize.Y);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        if ((IsLit ? spotlight : GroundPicture) is { } picture)
            picture.Paint(canvas, picture.Bounds, context.Alpha);
        // Traps have the same scale as minions.
        canvas.Scale(MonoAvatar.FigureScale);
        TrapPicture?.Paint(canvas, TrapPicture.Bounds, context.Alpha);
        canvas.Restore();
    }
}
