namespace Brindlefog;

/// <summary>
/// What hangs above each unit: its life, how far its skills are, the effects it carries; before the fight what it has in mind.
/// It keeps its size where the battlefield shrinks.
/// </summary>
sealed class Plates : Node
{
    /// <summary>They don't cover the bars at the upper edge.</summary>
    const float BelowBars = 150;

    const float Gap = 34;
    const float ThoughtAside = 84, ThoughtBelow = 14;
    const float BarWidth = 96, BarHeight = 20, Ink = 5;

    /// <summary>With less of its life an own minion calls for help: its bar beats so often in a second, wider and higher.</summary>
    const float Dying = .3f, Beats = 2, BeatsWider = .16f, BeatsHigher = .3f;

    /// <summary>What is left of a bar's height before somebody's face, and how fast it makes way.</summary>
    const float Slim = .6f, MakingWay = 5;

    /// <summary>A face: its middle, of the height of the body, and half its size.</summary>
    const float FaceHeight = .7f, FaceWidth = 40, FaceTall = 34;

    static readonly SKColor ink = new(0xFF1D1430), cream = new(0xFFFFF3C4), gold = new(0xFFFFC83D), goldLight = new(0xFFFFF0B8);
    static readonly SKColor green = new(0xFF6BD03F), greenLight = new(0xFFA6EE7E), red = new(0xFFF7504F), redLight = new(0xFFFF9C94);

    public Plates() => Order = 2;

    BattleWorld World => (BattleWorld)Parent!;

    protected override void OnUpdate()
    {
        if (!World.IsFighting)
            return;
        var way = MakingWay * Stage!.Loop.DeltaTime;
        foreach (var unit in World.AllUnits)
            unit.PlateRoom = Math.Clamp(unit.PlateRoom + (HidesFace(unit) ? -way : way), 0, 1);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / World.Zoom);
        var highest = -World.ToWorld(new(0, Engine.Stage.Height - BelowBars)).Y * World.Zoom;
        var size = World.IsFighting ? SizeAmong(World.Living) : 1;
        foreach (var unit in World.AllUnits)
        {
            // That of a boss is at the upper edge.
            if (unit.PlateSize <= 0 || unit.Source is IBoss)
                continue;
            var place = unit.Position * World.Zoom;
            canvas.Save();
            var scale = World.Zoom / WorldArt.Unit;
            // A thought hangs behind the head: above it is the face of whoever stands there.
            canvas.Translate(
                place.X - (World.IsFighting ? 0 : ThoughtAside * scale),
                Math.Max(highest, -place.Y - unit.Top * scale + (World.IsFighting ? -Gap : ThoughtBelow)));
            canvas.Scale(unit.PlateSize * size);
            if (World.IsFighting)
                DrawPlate(canvas, unit);
            else
                DrawThought(canvas, unit);
            canvas.Restore();
        }
    }

    /// <summary>Many bars would be a roof over everybody's head.</summary>
    static float SizeAmong(int living) => Math.Clamp(1.16f - .018f * living, .68f, 1.1f);

    /// <summary>Whether somebody who stands further back looks at the back of this one's bar.</summary>
    bool HidesFace(MonoAvatar unit)
    {
        var scale = World.Zoom / WorldArt.Unit;
        var plate = unit.Position * World.Zoom + new Vector2(0, unit.Top * scale + Gap - BarHeight / 2);
        foreach (var other in World.AllUnits)
        {
            if (other.Source.IsDead || other.Position.Y <= unit.Position.Y)
                continue;
            var way = other.Position * World.Zoom + new Vector2(0, other.Top * FaceHeight * scale) - plate;
            if (MathF.Abs(way.X) < FaceWidth * scale + BarWidth / 2 && MathF.Abs(way.Y) < FaceTall * scale + BarHeight)
                return true;
        }
        return false;
    }

    void DrawPlate(SKCanvas canvas, MonoAvatar unit)
    {
        var source = unit.Source;
        var isDying = source is { IsPlayer: true, IsDead: false, NormalizedHealth: < Dying };
        canvas.Save();
        if (!isDying)
            canvas.Scale(1, float.Lerp(Slim, 1, unit.PlateRoom));
        else
        {
            var beat = MathF.Max(0, MathF.Sin((float)(Stage!.Loop.Time * Beats % 1) * MathF.Tau));
            canvas.Scale(1 + BeatsWider * beat, 1 + BeatsHigher * beat);
        }
        canvas.DrawRoundRect(-BarWidth / 2, -BarHeight / 2, BarWidth, BarHeight, BarHeight / 2, BarHeight / 2, Paints.Fill(ink));
        DrawLife(canvas, unit.ShownLife, cream, cream);
        var (color, light) = isDying ? (gold, goldLight) : source.IsPlayer ? (green, greenLight) : (red, redLight);
        DrawLife(canvas, source.NormalizedHealth, color, light);
        canvas.Restore();

        canvas.Save();
        canvas.Translate(0, BarHeight / 2 + 10 * unit.PlateRoom);
        canvas.Scale(unit.PlateRoom);
        if (unit.PlateRoom > 0)
            UnitSigns.DrawSkills(canvas, source);
        canvas.Restore();
        canvas.Translate(0, -BarHeight / 2 - 24);
        UnitSigns.DrawEffects(canvas, source);
    }

    static void DrawLife(SKCanvas canvas, float share, SKColor color, SKColor light)
    {
        var width = (BarWidth - 2 * Ink) * Math.Clamp(share, 0, 1);
        if (width < 3)
            return;
        var height = BarHeight - 2 * Ink;
        canvas.DrawRoundRect(-BarWidth / 2 + Ink, -height / 2, width, height, 5, 5, Paints.Fill(color));
        if (width > 12 && color != light)
            canvas.DrawRoundRect(-BarWidth / 2 + Ink + 4, -height / 2 + 2, width - 8, 2.5f, 1.2f, 1.2f, Paints.Fill(light));
    }

    static void DrawThought(SKCanvas canvas, MonoAvatar unit)
    {
        if (unit.Source.ShowBehaviourIconFunc?.Invoke() != true || unit.Thought is not { } icon)
            return;
        canvas.DrawCircle(0, 0, 34, Paints.Fill(ink));
        canvas.DrawCircle(36, 13, 9, Paints.Fill(ink));
        canvas.DrawCircle(0, 0, 29, Paints.Fill(cream));
        canvas.DrawCircle(36, 13, 5, Paints.Fill(cream));
        canvas.Scale(50 / icon.Bounds.Width);
        canvas.Translate(-icon.Bounds.MidX, -icon.Bounds.MidY);
        icon.Draw(canvas);
    }
}
