namespace Brindlefog;

/// <summary>How far somebody's skills are, and the effects he carries: rows of small pictures around 0,0.</summary>
static class UnitSigns
{
    const float Dial = 27, DialStep = 30;
    const float EffectSize = 40, EffectStep = 38, EffectsAtMost = 4;

    static readonly SKColor ink = new(0xFF1D1430);
    static readonly SKColor gold = new(0xFFFFC83D), goldReady = new(0xFFFFF0B8), coral = new(0xFFFF8A72), coralReady = new(0xFFFFD9CC);

    /// <summary>A dial for each, full and pale when it is ready.</summary>
    public static void DrawSkills(SKCanvas canvas, ISquadMember unit)
    {
        var actions = unit.Actions;
        for (var i = 0; i < actions.Count; i++)
        {
            var x = (i - (actions.Count - 1) / 2f) * DialStep;
            var ready = 1 - actions[i].Progress;
            canvas.DrawCircle(x, 0, Dial / 2, Paints.Fill(ink));
            if (ready <= 0)
                continue;
            var color = ready >= 1 ? unit.IsPlayer ? goldReady : coralReady : unit.IsPlayer ? gold : coral;
            var radius = Dial / 2 - 4;
            if (ready >= 1)
                canvas.DrawCircle(x, 0, radius, Paints.Fill(color));
            else
                canvas.DrawArc(new(x - radius, -radius, x + radius, radius), -90, 360 * ready, true, Paints.Fill(color));
        }
    }

    /// <summary>All of them, the newest at the right. Many move closer together.</summary>
    public static void DrawEffects(SKCanvas canvas, ISquadMember unit)
    {
        var effects = unit.Effects;
        var count = effects.Count;
        if (count == 0)
            return;
        var step = count <= EffectsAtMost ? EffectStep : EffectStep * (EffectsAtMost - 1) / (count - 1);
        for (var i = 0; i < count; i++)
        {
            var icon = MarkLook.IconOf(effects[i].Type);
            canvas.Save();
            canvas.Translate((i - (count - 1) / 2f) * step, 0);
            canvas.Scale(EffectSize / icon.Bounds.Width);
            canvas.Translate(-icon.Bounds.MidX, -icon.Bounds.MidY);
            icon.Draw(canvas);
            canvas.Restore();
        }
    }
}
