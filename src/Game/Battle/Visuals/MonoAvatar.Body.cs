/*
 * Moves the body with springs, shows the unit's effects as pictures, particles and tints, and
 * draws the result. In each frame OnUpdate calls UpdateVisibleEffects, then UpdateBody unless the
 * figure is frozen; OnDraw only reads what they left behind. Reactions elsewhere in the class push
 * the springs, and UpdateBody lets them settle. Visible effects are rented from the world and must
 * go back through Release, which also happens when the figure dies or is destroyed.
 */
namespace Brindlefog;

/// <summary>The movements of the body, the gaze, the visible effects, and the drawing of all this.</summary>
public partial class MonoAvatar
{
    const float PetrifyTime = .5f;
    /// <summary>
    /// Seconds before lost health starts to drain from the bar. Each hit that isn't evaded or
    /// missed restarts the wait.
    /// </summary>
    const float HealthBarDelay = .3f;

    /// <summary>
    /// Also holds effects that have ended, until they have faded out.
    /// </summary>
    readonly List<VisibleEffect> visibleEffects = [];

    /// <summary>The height and the lean of the body, and its offsets in canvas units. They swing back after each push.</summary>
    Spring stretch = new(19, .34f), swing = new(15, .3f), recoil = new(16, .8f), recoilInDepth = new(16, .8f), sidestep = new(9, 1);

    float petrifyAmount, healthBarDelay, untilNextGaze;
    Vector2 gaze, targetGaze;
    /// <summary>
    /// Set by UpdateVisibleEffects from the unit's current effects. The first selects the "stunned"
    /// pose and suppresses flinching, the second stops the figure's animation.
    /// </summary>
    bool isDown, isParalysed;
    long lastPushFrame = -1;

    /// <summary>The fraction of health that the bar shows, including what was lost a moment ago.</summary>
    internal float DisplayedHealth { get; private set; } = 1;

    protected override void OnDraw(DrawContext context)
    {
        // Zero until the pictures are prepared, then negative while the figure waits for its turn
        // to appear.
        if (sinceEntered <= 0)
            return;
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        // The remaining freeze time serves as the phase, so the figure shakes by up to 5 canvas
        // units about 30 times a second.
        var tremble = freezeTime > 0 ? 5 * MathF.Sin(freezeTime * 190) : 0;
        canvas.Translate(
            recoil.Value - sidestep.Value * LookDirection + tremble,
            -recoilInDepth.Value - sidestep.Value / 2 - GetFlight().Height);
        canvas.Skew(-swing.Value * .12f, 0);
        // A boss is deformed less.
        var squash = Math.Clamp(stretch.Value, -.35f, .35f) * (IsBoss ? .3f : 1);
        // Narrows the figure while it turns: a facing of .5 gives .6. The minimum of .45 keeps it
        // from shrinking to a line at 0, where it is mirrored.
        var turnScale = Math.Clamp(Math.Abs(facing) * 1.2f, .45f, 1);
        var growth = Math.Clamp(sinceEntered / .16f, 0, 1);
        // Stretching makes the body thinner: a squash of .35 gives 1.35 of the height and .755 of
        // the width. On entry the height grows from 0 and the width from .4, in .16 seconds.
        canvas.Scale(BodyScale * turnScale * (1 - squash * .7f) * (.4f + .6f * growth), BodyScale * (1 + squash) * growth);
        figure.Draw(canvas, context.Alpha);
        foreach (var effect in visibleEffects)
            Draw(canvas, effect, context.Alpha);
        canvas.Restore();
    }

    void Draw(SKCanvas canvas, VisibleEffect effect, float alpha)
    {
        if (effect.Look.Sprite is not { } sprite || Source.IsDead)
            return;
        // Fades in and out in .2 seconds each, so the picture is gone before UpdateVisibleEffects
        // releases it after .25.
        var visibility = Math.Min(1, effect.Age * 5) * Math.Clamp(1 - effect.SinceEnd * 5, 0, 1);
        var time = effect.Age;
        canvas.Save();
        if (effect.Look.Over)
        {
            var head = figure.GetSlotPosition("head");
            // Top already includes BodyScale and so does the canvas, hence the division. A figure
            // lying down has its head elsewhere, so the picture follows the head slot.
            canvas.Translate(head.X, isDown ? head.Y - 70 : -Top / BodyScale);
        }
        else
        {
            canvas.Scale(figure.Look.Scale);
        }
        switch (effect.Look.Motion)
        {
            case "lick":
                canvas.Skew(.08f * MathF.Sin(time * 7), 0);
                canvas.Scale(1 + .04f * MathF.Sin(time * 11), 1 + .13f * MathF.Sin(time * 13 + 1));
                break;
            case "float":
                canvas.Translate(3 * MathF.Sin(time * 2.1f), 6 * MathF.Sin(time * 3.4f));
                break;
            case "turn":
                canvas.Scale(1 + .12f * MathF.Sin(time * 4), 1);
                canvas.RotateDegrees(9 * MathF.Sin(time * 4 + 1.5f));
                break;
            case "shake":
                visibility *= time % .3f < .2f ? 1 : .35f;
                canvas.Scale((int)(time / .1f) % 2 == 0 ? 1 : -1, 1);
                break;
            case "grow":
                var growth = Math.Min(1, time * 6);
                // The sine speeds up the middle of the growth: halfway, the height is .6 instead
                // of .5. It reaches exactly 1 after a sixth of a second.
                canvas.Scale(1, growth * (1 + .2f * MathF.Sin(growth * MathF.PI)));
                break;
            case "rush":
                // Mirrored before it is moved, so that the picture slides backwards whichever way
                // the figure faces.
                canvas.Scale(facing < 0 ? -1 : 1, 1);
                canvas.Translate(-14 * (time * 3 % 1), 0);
                break;
        }
        sprite.Draw(canvas, alpha * visibility);
        canvas.Restore();
    }

    void UpdateBody(float seconds)
    {
        stretch.Update(seconds);
        swing.Update(seconds);
        recoil.Update(seconds);
        recoilInDepth.Update(seconds);
        sidestep.Update(seconds);
        // The eyes follow the nearest enemy, with irregular delays.
        untilNextGaze -= seconds;
        if (untilNextGaze <= 0)
        {
            untilNextGaze = World.Random.Range(.25f, .6f);
            targetGaze = World.FindNearestEnemy(this) is { } enemy ? GetGaze(enemy.Position - Position) : Vector2.Zero;
        }
        // At 60 frames a second the gaze covers a fifth of the remaining way in each. The limit of
        // 1 prevents overshooting in a long frame.
        gaze += (targetGaze - gaze) * Math.Min(1, 12 * seconds);
        figure.Gaze = Source.IsDead ? Vector2.Zero : gaze;
        // Healing shows at once, while a loss drains at 1.4 bars a second after the delay: from 1
        // to .3 takes half a second.
        DisplayedHealth = Math.Max(Source.NormalizedHealth, DisplayedHealth - (healthBarDelay > 0 ? 0 : 1.4f * seconds));
        healthBarDelay -= seconds;
    }

    /// <summary>
    /// Ignores all but the first push in a frame, otherwise a unit that hits three enemies or is hit by five would fly away. The Y axis is
    /// depth, so movements along it look shorter.
    /// </summary>
    void Push(Vector2 impulse)
    {
        if (lastPushFrame == Stage!.Loop.Frame)
            return;
        lastPushFrame = Stage.Loop.Frame;
        recoil.Push(impulse.X);
        recoilInDepth.Push(impulse.Y * .6f);
    }

    Vector2 GetGaze(Vector2 offset)
    {
        // Relative to the facing, because the figure is mirrored: positive is ahead on either
        // side.
        var ahead = offset.X * (facing < 0 ? -1 : 1);
        return new(Math.Clamp(ahead * 3, -5, 4), Math.Clamp(-offset.Y * 4, -7, 7));
    }

    void UpdateVisibleEffects(float seconds)
    {
        // Effects that ShowEffect doesn't mark again below have ended and start to fade.
        foreach (var effect in visibleEffects)
            effect.IsActive = false;
        var effects = Source.Effects;
        var (isStunned, isImmobile, isPetrified) = (false, false, false);
        for (var i = 0; i < effects.Count && !Source.IsDead; i++)
        {
            var type = effects[i].Type;
            isStunned |= type == EffectType.Stun;
            isImmobile |= type is EffectType.Paralysis or EffectType.Petrify;
            isPetrified |= type == EffectType.Petrify;
            ShowEffect(type);
        }
        (isDown, isParalysed) = (ReactsToStuns && isStunned && !isImmobile, ReactsToStuns && isImmobile);
        // Changes gradually in both directions: a petrification of .25 seconds reaches only half.
        petrifyAmount = Math.Clamp(petrifyAmount + (isPetrified ? seconds : -seconds) / PetrifyTime, 0, 1);
        figure.PetrifyAmount = petrifyAmount;

        var tint = SKColors.White;
        // Backwards, because Release removes the current item from the list.
        for (var i = visibleEffects.Count - 1; i >= 0; i--)
        {
            var effect = visibleEffects[i];
            effect.Age += seconds;
            effect.Aura?.MoveTo(Position, Middle);
            if (effect.IsActive)
            {
                // Only active effects tint the figure, so the tint goes at once while the picture
                // still fades.
                tint = Multiply(tint, effect.Look.Color);
                continue;
            }
            effect.StopAura();
            effect.SinceEnd += seconds;
            if (effect.SinceEnd > .25f)
                Release(i);
        }
        figure.Tint = tint;
    }

    void ShowEffect(EffectType type)
    {
        foreach (var effect in visibleEffects)
        {
            if (effect.Type != type)
                continue;
            // The effect came back while fading. Its aura was stopped and needs a new one, but its
            // age continues, so it doesn't appear from the beginning.
            if (effect.SinceEnd > 0)
                (effect.SinceEnd, effect.Aura) = (0, World.PlayAura(effect.Look, this));
            effect.IsActive = true;
            return;
        }
        // Rented effects may have been used before, so each field is set anew.
        var newEffect = World.RentVisibleEffect();
        (newEffect.Type, newEffect.Look, newEffect.Age, newEffect.SinceEnd, newEffect.IsActive) = (type, EffectLook.Of(type), 0, 0, true);
        newEffect.Aura = World.PlayAura(newEffect.Look, this);
        visibleEffects.Add(newEffect);
    }

    void ClearVisibleEffects()
    {
        for (var i = visibleEffects.Count - 1; i >= 0; i--)
            Release(i);
    }

    void Release(int index)
    {
        // Stopped before the return, so that the next user doesn't inherit a playing aura.
        visibleEffects[index].StopAura();
        (Parent as BattleWorld)?.Return(visibleEffects[index]);
        visibleEffects.RemoveAt(index);
    }

    /// <summary>
    /// White leaves the other colour unchanged, and two halves of 128 give 64. The order of the
    /// effects hardly matters, apart from rounding.
    /// </summary>
    static SKColor Multiply(SKColor first, SKColor second) =>
        new((byte)(first.Red * second.Red / 255), (byte)(first.Green * second.Green / 255), (byte)(first.Blue * second.Blue / 255));

    /// <summary>A visible effect on a figure. Several effects of one type share one.</summary>
    internal sealed class VisibleEffect
    {
        public EffectType Type;
        public EffectLook Look = new();
        public SparkLayer.PlayingEffect? Aura;
        /// <summary>
        /// In seconds. SinceEnd stays 0 while the effect is active, which is how ShowEffect
        /// recognizes one that is fading.
        /// </summary>
        public float Age, SinceEnd;
        public bool IsActive;

        /// <summary>Stops new particles. Those in the air finish their flight, and then the layer reuses the effect.</summary>
        public void StopAura()
        {
            Aura?.Effect.Stop();
            Aura = null;
        }
    }
}
