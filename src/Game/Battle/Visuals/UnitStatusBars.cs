namespace Brindlefog;

/// <summary>
/// The status above each unit: health, skills and effects during the fight, and the selected behaviour before it. The camera's
/// zoom doesn't change their size.
/// </summary>
sealed class UnitStatusBars : Node
{
    /// <summary>The smallest distance from the upper edge of the screen, where the bars of the squads are.</summary>
    const float TopMargin = 150;

    /// <summary>From the top of the head to the middle of the health bar.</summary>
    const float Gap = 34;

    const float BehaviourIconX = 84, BehaviourIconY = 14;
    const float BarWidth = 100, BarHeight = 26, Border = 5;

    /// <summary>Below this fraction of health, a unit's bar pulses and has a broken heart beside it.</summary>
    const float LowHealth = .3f;

    /// <summary>How often the bar pulses, and the fractions by which it becomes wider and higher.</summary>
    const float BeatsPerSecond = 2, BeatWidth = .16f, BeatHeight = .3f;

    /// <summary>From the bar to the middle of the heart.</summary>
    const float HeartGap = 14;

    /// <summary>The height of a bar in front of a face, relative to its usual one, and how fast it changes.</summary>
    const float CollapsedHeight = .6f, DetailSpeed = 5;

    /// <summary>The area of a face: its middle, relative to the height of the body, and half its size.</summary>
    const float FaceHeight = .7f, FaceHalfWidth = 40, FaceHalfHeight = 34;

    static readonly SKColor ink = new(0xFF1D1430), cream = new(0xFFFFF3C4), gold = new(0xFFFFC83D), goldLight = new(0xFFFFF0B8);
    static readonly SKColor green = new(0xFF6BD03F), greenLight = new(0xFFA6EE7E), red = new(0xFFF7504F), redLight = new(0xFFFF9C94);

    static readonly SKPath heart = SKPath.ParseSvgPathData(
        "M0 21 C-14 11 -22 2 -22 -8 C-22 -16 -17 -20 -11 -20 C-6 -20 -2 -17 0 -13 C2 -17 6 -20 11 -20 C17 -20 22 -16 22 -8 C22 2 14 11 0 21 Z");
    static readonly SKPath crack = SKPath.ParseSvgPathData("M1 -13 L-6 -5 L5 1 L-2 9");

    public UnitStatusBars() => ZIndex = 2;

    BattleWorld World => (BattleWorld)Parent!;

    protected override void OnUpdate()
    {
        if (!World.IsFighting)
            return;
        var change = DetailSpeed * Stage!.Loop.DeltaTime;
        foreach (var unit in World.AllUnits)
            unit.StatusBarDetail = Math.Clamp(unit.StatusBarDetail + (HidesFace(unit) ? -change : change), 0, 1);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / World.Zoom);
        var topLimit = -World.CanvasToWorld(new(0, Engine.Stage.Height - TopMargin)).Y * World.Zoom;
        var size = World.IsFighting ? GetScale(World.LivingCount) : 1;
        // Bars of units with little health are drawn last, so that no other covers them.
        foreach (var hasLowHealth in (ReadOnlySpan<bool>)[false, true])
            foreach (var unit in World.AllUnits)
                if (HasLowHealth(unit.Source) == hasLowHealth)
                    Draw(unit);

        void Draw(MonoAvatar unit)
        {
            // The bar of a boss is at the upper edge of the screen.
            if (unit.StatusBarScale <= 0 || unit.IsBoss)
                return;
            var position = unit.Position * World.Zoom;
            canvas.Save();
            var scale = World.Zoom / WorldCanvas.UnitsPerWorldUnit;
            // The behaviour's icon is beside the head, because the face of the next unit is above it.
            canvas.Translate(
                position.X - (World.IsFighting ? 0 : BehaviourIconX * scale),
                Math.Max(topLimit, -position.Y - unit.Top * scale + (World.IsFighting ? -Gap : BehaviourIconY)));
            canvas.Scale(unit.StatusBarScale * size);
            // The heart keeps its size when the bars shrink.
            if (World.IsFighting)
                DrawStatus(canvas, unit, heartSize: 1 / size);
            else
                DrawBehaviour(canvas, unit);
            canvas.Restore();
        }
    }

    /// <summary>The bars become smaller the more units there are, otherwise they would cover the units.</summary>
    static float GetScale(int livingCount) => Math.Clamp(1.16f - .018f * livingCount, .68f, 1.1f);

    static bool HasLowHealth(ISquadMember unit) => unit is { IsDead: false, NormalizedHealth: < LowHealth };

    /// <summary>Whether this unit's bar covers the face of a unit behind it.</summary>
    bool HidesFace(MonoAvatar unit)
    {
        var scale = World.Zoom / WorldCanvas.UnitsPerWorldUnit;
        // The middle of the health bar and the skills below it.
        var barPosition = unit.Position * World.Zoom + new Vector2(0, unit.Top * scale + Gap - BarHeight / 2);
        foreach (var other in World.AllUnits)
        {
            if (other.Source.IsDead || other.Position.Y <= unit.Position.Y)
                continue;
            var offset = other.Position * World.Zoom + new Vector2(0, other.Top * FaceHeight * scale) - barPosition;
            if (MathF.Abs(offset.X) < FaceHalfWidth * scale + BarWidth / 2 && MathF.Abs(offset.Y) < FaceHalfHeight * scale + BarHeight)
                return true;
        }
        return false;
    }

    void DrawStatus(SKCanvas canvas, MonoAvatar unit, float heartSize)
    {
        var source = unit.Source;
        var hasLowHealth = HasLowHealth(source);
        canvas.Save();
        if (!hasLowHealth)
            canvas.Scale(1, float.Lerp(CollapsedHeight, 1, unit.StatusBarDetail));
        else
        {
            var beat = MathF.Max(0, MathF.Sin((float)(Stage!.Loop.Time * BeatsPerSecond % 1) * MathF.Tau));
            canvas.Scale(1 + BeatWidth * beat, 1 + BeatHeight * beat);
        }
        canvas.DrawRoundRect(-BarWidth / 2, -BarHeight / 2, BarWidth, BarHeight, BarHeight / 2, BarHeight / 2, Paints.Fill(ink));
        DrawHealth(canvas, unit.DisplayedHealth, cream, cream);
        var (color, light) = !source.IsPlayer ? (red, redLight) : hasLowHealth ? (gold, goldLight) : (green, greenLight);
        DrawHealth(canvas, source.NormalizedHealth, color, light);
        if (hasLowHealth)
            DrawBrokenHeart(canvas, heartSize);
        canvas.Restore();

        canvas.Save();
        canvas.Translate(0, BarHeight / 2 + 10 * unit.StatusBarDetail);
        canvas.Scale(unit.StatusBarDetail);
        if (unit.StatusBarDetail > 0)
            UnitStatusIcons.DrawSkills(canvas, source);
        canvas.Restore();
        canvas.Translate(0, -BarHeight / 2 - 24);
        UnitStatusIcons.DrawEffects(canvas, source);
    }

    static void DrawHealth(SKCanvas canvas, float fraction, SKColor color, SKColor light)
    {
        var width = (BarWidth - 2 * Border) * Math.Clamp(fraction, 0, 1);
        if (width < 3)
            return;
        var height = BarHeight - 2 * Border;
        canvas.DrawRoundRect(-BarWidth / 2 + Border, -height / 2, width, height, 5, 5, Paints.Fill(color));
        if (width > 12 && color != light)
            canvas.DrawRoundRect(-BarWidth / 2 + Border + 4, -height / 2 + 2, width - 8, 2.5f, 1.2f, 1.2f, Paints.Fill(light));
    }

    static void DrawBrokenHeart(SKCanvas canvas, float size)
    {
        canvas.Translate(-BarWidth / 2 - HeartGap, 0);
        canvas.Scale(size);
        canvas.DrawPath(heart, Paints.Stroke(ink, 10));
        canvas.DrawPath(heart, Paints.Fill(red));
        canvas.DrawPath(crack, Paints.Stroke(ink, 5));
    }

    static void DrawBehaviour(SKCanvas canvas, MonoAvatar unit)
    {
        if (unit.Source.ShowBehaviourIconFunc?.Invoke() != true)
            return;
        // A thought bubble. The small circle points to the unit.
        var icon = unit.BehaviourIcon;
        canvas.DrawCircle(0, 0, 34, Paints.Fill(ink));
        canvas.DrawCircle(36, 13, 9, Paints.Fill(ink));
        canvas.DrawCircle(0, 0, 29, Paints.Fill(cream));
        canvas.DrawCircle(36, 13, 5, Paints.Fill(cream));
        canvas.Scale(50 / icon.Bounds.Width);
        canvas.Translate(-icon.Bounds.MidX, -icon.Bounds.MidY);
        icon.Draw(canvas);
    }
}
