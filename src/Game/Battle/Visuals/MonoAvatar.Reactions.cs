namespace Brindlefog;

/// <summary>The reactions of the figure when its unit acts, is hit, is healed or dies.</summary>
public partial class MonoAvatar
{
    const float MinAttackDuration = .3f, MaxAttackDuration = 1.8f;
    const float FlashDuration = .11f;
    const float FallDuration = .55f, DissolveDuration = .9f;

    /// <summary>Attacks and flinching are played on this track of the figure, on top of its pose.</summary>
    const int ActionTrack = 1;

    /// <summary>
    /// A dying figure stops for a moment before it is thrown back. The times are in seconds, the length in world units, the
    /// height in canvas units.
    /// </summary>
    const float PauseBeforeFlight = .12f, FlightDuration = .38f, FlightDistance = .875f, FlightHeight = 78;

    /// <summary>An attack that takes this fraction of the maximum health is a heavy one.</summary>
    const float HeavyDamage = .16f;

    /// <summary>Smaller fractions of the maximum health don't make the figure flash, otherwise a bleeding unit would always be white.</summary>
    const float MinFlashDamage = .01f;

    /// <summary>Only attacks that take more than this fraction of the maximum health make the figure flinch.</summary>
    const float MinFlinchDamage = .03f;

    /// <summary>Seconds.</summary>
    const float MinFlinchInterval = .5f;

    static readonly SKColor entryColor = new(0xFF4FA0FF), deathColor = new(0xFFE03A3A);
    static readonly Spark dust = new("walk_dust", "puff", "#ffffff");
    static readonly Spark soul = new("soul", "ghost", "#ffffff");
    static readonly Spark healing = new("rise", "cross", "#ffffff");

    IActionBehaviour? currentSkill;
    bool hasHit, shouldFlinch;
    float sinceFlash = FlashDuration, freezeTime, sinceFlinch = 1, sinceHealed = 1, sinceDeath;
    long heavyHitFrame = -1, criticalHitFrame = -1, hitFrame = -1, dodgeFrame = -1;
    Vector2 flightOffset;

    /// <summary>The fraction of health after the last damage or healing.</summary>
    float knownHealth = 1;

    /// <summary>Pauses the figure for a moment, to emphasize a heavy attack.</summary>
    internal void Freeze(float seconds) => freezeTime = Math.Max(freezeTime, seconds);

    /// <summary>Whether a heavy attack has hit it in this frame.</summary>
    internal bool WasHitHardThisFrame => heavyHitFrame == Stage?.Loop.Frame;

    /// <summary>Whether an attack has hit it in this frame.</summary>
    internal bool WasHitThisFrame => hitFrame == Stage?.Loop.Frame;

    /// <summary>Whether all attacks on it have missed in this frame.</summary>
    internal bool DodgedThisFrame => dodgeFrame == Stage?.Loop.Frame && !WasHitThisFrame;

    /// <summary>
    /// The scale of effects on the figure, whose face must stay visible. A critical hit shows one effect more, so they are smaller than
    /// those of other heavy hits.
    /// </summary>
    internal float HitEffectScale => WasCritThisFrame ? .66f : WasHitHardThisFrame ? .8f : .58f;

    internal bool WasCritThisFrame => criticalHitFrame == Stage?.Loop.Frame;

    /// <summary>Recoils from an attack that came from this position.</summary>
    internal void Recoil(Vector2 from)
    {
        var away = Position == from ? Vector2.UnitX : Vector2.Normalize(Position - from);
        Push(away * (WasHitHardThisFrame ? 1500 : 680));
        swing.Push(MathF.CopySign(WasHitHardThisFrame ? 9 : 4, away.X));
        if (WasHitHardThisFrame)
            World.Play(dust, Position, mirrored: away.X > 0);
    }

    /// <summary>Lunges at a target in this position.</summary>
    internal void Lunge(Vector2 target)
    {
        if (Position != target)
            Push(Vector2.Normalize(target - Position) * 900);
    }

    void StartAction()
    {
        if (Source.CurrentAction is not { } action || Stage is null)
            return;
        FinishCast();
        (currentSkill, hasHit) = (action, false);
        var look = SkillLook.Of(action.EffectType);
        var animation = figure.Look.Find(look.Pose) ?? figure.Look.Find("attack");
        if (animation is not null)
        {
            // The peak of the animation is the moment in which the skill takes effect.
            var seconds = animation.Length * action.Delay / animation.Peak / World.Speed;
            PlayOnce(animation.Name, Math.Clamp(seconds, MinAttackDuration, MaxAttackDuration));
        }
        World.PlaySound(look.Sound, Position);
        if (ReferenceEquals(action, Source.NormalAttack))
            return;
        World.Play(look.Sigil, Position);
        foreach (var spark in look.CastSparks)
            World.Play(spark, this);
    }

    /// <summary>Plays an animation once, on top of the pose.</summary>
    /// <param name="seconds">Null for the usual duration.</param>
    protected void PlayOnce(string animation, float? seconds = null)
    {
        figure.Play(animation, loops: false, ActionTrack, seconds);
        figure.QueueStop(ActionTrack);
    }

    void Hit(ActionType kind, IReadOnlyList<IBattleTarget> targets)
    {
        hasHit = true;
        if (Stage is null || IsProjectileSkill(kind))
            return;
        for (var i = 0; i < targets.Count; i++)
            if (World.Find(targets[i]) is { } target)
                World.ShowHit(SkillLook.Of(kind), this, target);
    }

    /// <summary>A skill that only changes its owner hits nobody. Its effect is shown when the skill has ended.</summary>
    void FinishCast()
    {
        if (currentSkill is null || currentSkill.IsStarted)
            return;
        if (!hasHit && !IsProjectileSkill(currentSkill.EffectType) && !Source.IsDead)
            World.ShowHit(SkillLook.Of(currentSkill.EffectType), this, this);
        currentSkill = null;
    }

    void Launch(Projectile projectile, int index)
    {
        if (Stage is not null)
            World.Projectiles.Launch(projectile, this);
    }

    /// <summary>Projectiles show their effect on arrival.</summary>
    bool IsProjectileSkill(ActionType kind)
    {
        for (var i = 0; i < Source.Actions.Count; i++)
            if (Source.Actions[i].EffectType == kind)
                return Source.Actions[i] is ProjectileActionBehaviour;
        return false;
    }

    void ReceiveDamage(DamageTakenNotification damage)
    {
        knownHealth = Source.NormalizedHealth;
        if (Stage is null)
            return;
        if (damage.Evaded || damage.Missed)
        {
            dodgeFrame = Stage.Loop.Frame;
            World.DamageNumbers.ShowMiss(this);
            World.PlaySound("Miss", Position);
            sidestep.Push(440);
            return;
        }
        if (sinceFlash >= FlashDuration && damage.Amount >= Source.MaxHealth * MinFlashDamage)
            sinceFlash = 0;
        World.ScatterParts(this);
        World.DamageNumbers.ShowDamage(this, damage.Amount, damage.WasCrit);
        healthBarDelay = HealthBarDelay;
        hitFrame = Stage.Loop.Frame;
        var isHeavy = damage.WasCrit || damage.Amount > Source.MaxHealth * HeavyDamage;
        stretch.Push(isHeavy ? -6 : -2.5f);
        if (isHeavy)
        {
            heavyHitFrame = Stage.Loop.Frame;
            Freeze(.1f);
        }
        if (damage.WasCrit)
        {
            criticalHitFrame = Stage.Loop.Frame;
            World.PlaySound("Hit:Heavy", Position);
            World.Shake(5);
        }
        shouldFlinch |= sinceFlinch > MinFlinchInterval && damage.Amount > Source.MaxHealth * MinFlinchDamage;
    }

    /// <summary>Waits for the end of the current attack animation.</summary>
    void Flinch()
    {
        if (!shouldFlinch || figure.GetAnimation(ActionTrack) is not null)
            return;
        shouldFlinch = false;
        if (isDown)
            return;
        sinceFlinch = 0;
        PlayOnce("hit");
    }

    /// <summary>Shows only the health that was really gained, so nothing at full health.</summary>
    void ReceiveHealing(float amount)
    {
        amount = Math.Min(amount, (Source.NormalizedHealth - knownHealth) * Source.MaxHealth);
        knownHealth = Source.NormalizedHealth;
        if (Stage is null || amount < 1)
            return;
        World.DamageNumbers.ShowHealing(this, amount);
        if (sinceHealed < .8f)
            return;
        sinceHealed = 0;
        stretch.Push(2.5f);
        World.Play(healing, this);
    }

    void Die()
    {
        if (!Source.IsDead || Stage is null)
            return;
        ClearVisibleEffects();
        figure.Stop(ActionTrack);
        // The figure is on the ground after about 60 percent of this animation.
        figure.Play(pose = "stunned", loops: false, seconds: FallDuration * 1.6f);
        Freeze(PauseBeforeFlight);
        var direction = World.FindNearestEnemy(this) is { } enemy && enemy.Position != Position
            ? Vector2.Normalize(Position - enemy.Position) : new(-Source.LookDirection, 0);
        flightOffset = direction * FlightDistance;
        World.PlaySound("Die", Position);
    }

    /// <summary>Seconds.</summary>
    internal float SinceDeath => sinceDeath;

    /// <summary>Where a dying figure will lie, known from the moment of the last hit. For the living it is their position.</summary>
    internal Vector2 FallPosition => ClampToField(flightOffset);

    /// <summary>The current offset and height of a dying figure.</summary>
    (Vector2 Offset, float Height) GetFlight()
    {
        var progress = Math.Clamp((sinceDeath - PauseBeforeFlight) / FlightDuration, 0, 1);
        return (flightOffset * progress, 4 * FlightHeight * progress * (1 - progress));
    }

    void Fall(float seconds)
    {
        var wasFlying = sinceDeath < PauseBeforeFlight + FlightDuration;
        sinceDeath += seconds;
        if (!wasFlying || sinceDeath < PauseBeforeFlight + FlightDuration || IsBoss)
            return;
        World.Play(dust, Position);
        World.Play(soul, this);
        World.Shake(7);
        stretch.Push(-6);
    }

    /// <summary>Also removes a dead figure when it has dissolved.</summary>
    void UpdateReactions(float seconds)
    {
        (sinceFlinch, sinceHealed) = (sinceFlinch + seconds, sinceHealed + seconds);
        FinishCast();
        if (sinceFlash < FlashDuration)
        {
            sinceFlash += seconds;
            figure.FillColor = SKColors.White;
            figure.FillAmount = (IsBoss ? .16f : .7f) * MathF.Max(0, MathF.Sin(sinceFlash * MathF.PI / FlashDuration));
        }
        if (!Source.IsDead)
        {
            Flinch();
            return;
        }
        Fall(seconds);
        var dissolveProgress = (sinceDeath - FallDuration) / DissolveDuration;
        if (dissolveProgress <= 0)
            return;
        (figure.DissolveAmount, figure.FillColor, figure.FillAmount) = (dissolveProgress, deathColor, dissolveProgress * .5f);
        if (dissolveProgress >= 1)
            Destroy();
    }
}
