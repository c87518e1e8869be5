namespace Brindlefog;

/// <summary>Draws a unit's skills and effects as rows of small icons around the origin.</summary>
static class UnitStatusIcons
{
    const float SkillStep = 32, SkillHeight = 32, OutlineWidth = 8;
    const float EffectSize = 40, EffectStep = 38, MaxSpacedEffects = 4;

    static readonly SKColor ink = new(0xFF1D1430), inactive = new(0xFF5A458C);
    static readonly SKColor gold = new(0xFFFFC83D), goldReady = new(0xFFFFF0B8), coral = new(0xFFFF8A72), coralReady = new(0xFFFFD9CC);

    /// <summary>The same icons as on the minions' screens: a sword for the attack, a bolt for special skills.</summary>
    static readonly SKPath sword = SKPath.ParseSvgPathData("M10 -15 L11 -5 L-1 7 L2 10 L-1 13 L-5 9 L-9 13 L-12 10 L-8 6 L-12 2 L-9 -1 L-6 2 L6 -10 Z");
    static readonly SKPath bolt = SKPath.ParseSvgPathData("M4 -16 L-11 2 H-3 L-6 16 L11 -3 H2 Z");

    /// <summary>Calculated once, because filling a path is faster than stroking it.</summary>
    static readonly SKPath swordOutline = CreateOutline(sword), boltOutline = CreateOutline(bolt);

    /// <summary>The icons fill up from below, and become pale when the skill is ready.</summary>
    public static void DrawSkills(SKCanvas canvas, ISquadMember unit)
    {
        var actions = unit.Actions;
        for (var i = 0; i < actions.Count; i++)
        {
            var (icon, outline) = ReferenceEquals(actions[i], unit.NormalAttack) ? (sword, swordOutline) : (bolt, boltOutline);
            var progress = Math.Clamp(1 - actions[i].Progress, 0, 1);
            canvas.Save();
            canvas.Translate((i - (actions.Count - 1) / 2f) * SkillStep, 0);
            canvas.DrawPath(outline, Paints.Fill(ink));
            if (progress < 1)
                canvas.DrawPath(icon, Paints.Fill(inactive));
            canvas.ClipRect(new(-SkillHeight, SkillHeight * (.5f - progress), SkillHeight, SkillHeight));
            canvas.DrawPath(icon, Paints.Fill(progress >= 1 ? unit.IsPlayer ? goldReady : coralReady : unit.IsPlayer ? gold : coral));
            canvas.Restore();
        }
    }

    static SKPath CreateOutline(SKPath icon)
    {
        using var stroke = Paints.Stroke(ink, OutlineWidth).GetFillPath(icon)!;
        return stroke.Op(icon, SKPathOp.Union)!;
    }

    /// <summary>All effects, the newest on the right. If there are many, they move closer together.</summary>
    public static void DrawEffects(SKCanvas canvas, ISquadMember unit)
    {
        var effects = unit.Effects;
        var count = effects.Count;
        if (count == 0)
            return;
        var step = count <= MaxSpacedEffects ? EffectStep : EffectStep * (MaxSpacedEffects - 1) / (count - 1);
        for (var i = 0; i < count; i++)
        {
            var icon = EffectLook.IconOf(effects[i].Type);
            canvas.Save();
            canvas.Translate((i - (count - 1) / 2f) * step, 0);
            canvas.Scale(EffectSize / icon.Bounds.Width);
            canvas.Translate(-icon.Bounds.MidX, -icon.Bounds.MidY);
            icon.Draw(canvas);
            canvas.Restore();
        }
    }
}
