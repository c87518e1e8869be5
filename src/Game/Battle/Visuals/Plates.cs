namespace Brindlefog;

/// <summary>The life bars and skills of all units, above everybody. They keep their size where the battlefield shrinks.</summary>
sealed class Plates : Node
{
    const float Gap = 34;
    const float BarWidth = 96, BarHeight = 20, Ink = 5;

    static readonly SKColor ink = new(0xFF1D1430), cream = new(0xFFFFF3C4);
    static readonly SKColor green = new(0xFF6BD03F), red = new(0xFFFF5A5F);

    public Plates() => Order = 2;

    BattleWorld World => (BattleWorld)Parent!;

    protected override void OnDraw(DrawContext context)
    {
        if (!World.IsFighting)
            return;
        var canvas = context.Canvas;
        canvas.Scale(1 / World.Zoom);
        foreach (var unit in World.Units)
            Draw(canvas, unit);
    }

    void Draw(SKCanvas canvas, MonoAvatar unit)
    {
        var place = unit.Position * World.Zoom;
        canvas.Save();
        canvas.Translate(place.X, -place.Y - unit.Top * World.Zoom / WorldArt.Unit - Gap);
        canvas.DrawRoundRect(-BarWidth / 2, -BarHeight / 2, BarWidth, BarHeight, BarHeight / 2, BarHeight / 2, Paints.Fill(ink));
        var life = (BarWidth - 2 * Ink) * unit.Source.NormalizedHealth;
        canvas.DrawRoundRect(-BarWidth / 2 + Ink, -BarHeight / 2 + Ink, life, BarHeight - 2 * Ink, 5, 5, Paints.Fill(unit.Source.IsPlayer ? green : red));
        canvas.Restore();
    }
}
