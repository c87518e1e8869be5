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
    const float Dial = 27, DialStep = 30;
    const float EffectSize = 40, EffectStep = 38, EffectsAtMost = 4;

    static readonly SKColor ink = new(0xFF1D1430), cream = new(0xFFFFF3C4);
    static readonly SKColor green = new(0xFF6BD03F), greenLight = new(0xFFA6EE7E), red = new(0xFFF7504F), redLight = new(0xFFFF9C94);
    static readonly SKColor gold = new(0xFFFFC83D), goldReady = new(0xFFFFF0B8), coral = new(0xFFFF8A72), coralReady = new(0xFFFFD9CC);

    public Plates() => Order = 2;

    BattleWorld World => (BattleWorld)Parent!;

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / World.Zoom);
        var highest = -World.ToWorld(new(0, Engine.Stage.Height - BelowBars)).Y * World.Zoom;
        foreach (var unit in World.AllUnits)
        {
            if (unit.PlateSize <= 0)
                continue;
            var place = unit.Position * World.Zoom;
            canvas.Save();
            var scale = World.Zoom / WorldArt.Unit;
            // A thought hangs behind the head: above it is the face of whoever stands there.
            canvas.Translate(
                place.X - (World.IsFighting ? 0 : ThoughtAside * scale),
                Math.Max(highest, -place.Y - unit.Top * scale + (World.IsFighting ? -Gap : ThoughtBelow)));
            canvas.Scale(unit.PlateSize);
            if (World.IsFighting)
                DrawPlate(canvas, unit);
            else
                DrawThought(canvas, unit);
            canvas.Restore();
        }
    }

    static void DrawPlate(SKCanvas canvas, MonoAvatar unit)
    {
        var source = unit.Source;
        // The life of a boss is the large bar above.
        if (source is not IBoss)
        {
            canvas.DrawRoundRect(-BarWidth / 2, -BarHeight / 2, BarWidth, BarHeight, BarHeight / 2, BarHeight / 2, Paints.Fill(ink));
            DrawLife(canvas, unit.ShownLife, cream, cream);
            DrawLife(canvas, source.NormalizedHealth, source.IsPlayer ? green : red, source.IsPlayer ? greenLight : redLight);
        }

        var actions = source.Actions;
        for (var i = 0; i < actions.Count; i++)
        {
            var x = (i - (actions.Count - 1) / 2f) * DialStep;
            var ready = 1 - actions[i].Progress;
            canvas.DrawCircle(x, BarHeight / 2 + 10, Dial / 2, Paints.Fill(ink));
            if (ready <= 0)
                continue;
            var color = ready >= 1 ? source.IsPlayer ? goldReady : coralReady : source.IsPlayer ? gold : coral;
            var radius = Dial / 2 - 4;
            if (ready >= 1)
                canvas.DrawCircle(x, BarHeight / 2 + 10, radius, Paints.Fill(color));
            else
                canvas.DrawArc(new(x - radius, BarHeight / 2 + 10 - radius, x + radius, BarHeight / 2 + 10 + radius), -90, 360 * ready, true, Paints.Fill(color));
        }
        DrawEffects(canvas, source.Effects);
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

    /// <summary>All of them, the newest at the right. Many move closer together.</summary>
    static void DrawEffects(SKCanvas canvas, IReadOnlyObservableList<Effect> effects)
    {
        var count = effects.Count;
        if (count == 0)
            return;
        var step = count <= EffectsAtMost ? EffectStep : EffectStep * (EffectsAtMost - 1) / (count - 1);
        for (var i = 0; i < count; i++)
        {
            var icon = MarkLook.IconOf(effects[i].Type);
            canvas.Save();
            canvas.Translate((i - (count - 1) / 2f) * step, -BarHeight / 2 - 4 - EffectSize / 2);
            var scale = EffectSize / icon.Bounds.Width;
            canvas.Scale(scale);
            canvas.Translate(-icon.Bounds.MidX, -icon.Bounds.MidY);
            icon.Draw(canvas);
            canvas.Restore();
        }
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
