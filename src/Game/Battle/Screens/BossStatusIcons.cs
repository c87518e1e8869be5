namespace Brindlefog;

/// <summary>The skills and effects of a boss, below its health bar. Above its head they would overlap with its attackers.</summary>
sealed class BossStatusIcons : Node
{
    const float OffsetY = 104, RowSpacing = 42;

    readonly IBoss boss;

    public BossStatusIcons(IBoss boss)
    {
        this.boss = boss;
        PinnedTo = Anchors.Of(.75f, 1, .75f, 1);
        Size = Vector2.Zero;
        Position = new(60, -OffsetY);
    }

    /// <summary>The icons are only drawn during the fight.</summary>
    public bool IsFighting { private get; set; }

    protected override void OnUpdate() => Invalidate();

    protected override void OnDraw(DrawContext context)
    {
        if (!IsFighting)
            return;
        var canvas = context.Canvas;
        UnitStatusIcons.DrawSkills(canvas, boss);
        canvas.Translate(0, RowSpacing);
        UnitStatusIcons.DrawEffects(canvas, boss);
    }
}
