namespace Brindlefog;

/// <summary>What the figure does when its unit acts, is hit, is healed or dies.</summary>
public partial class MonoAvatar
{
    const float ShortestSwing = .3f, LongestSwing = 1.8f;
    const float FlashDuration = .2f;
    const float FallDuration = .55f, CrumbleDuration = .9f;

    /// <summary>A blow that takes this part of the health is a heavy one.</summary>
    const float HeavyBlow = .16f;

    /// <summary>Nobody turns white for less: a bleeding minion would be a ghost.</summary>
    const float Scratch = .01f;

    static readonly SKColor blue = new(0xFF4FA0FF), red = new(0xFFE03A3A);
    static readonly Spark dust = new("walk_dust", "puff", "#ffffff");
    static readonly Spark soul = new("soul", "ghost", "#ffffff");
    static readonly Spark crit = new("crit", "star", "#ffffff");
    static readonly Spark healing = new("rise", "cross", "#ffffff");

    IActionBehaviour? casting;
    bool hasHit;
    float flash, flashEnd, frozen, sinceFlinch = 1, sinceHealed = 1, sinceDeath;
    long heavyIn = -1, hitIn = -1;
    double lastNumber;
    int numbers;

    /// <summary>Time stands still for it, as for everybody who is part of a heavy blow.</summary>
    internal void Freeze(float seconds) => frozen = Math.Max(frozen, seconds);

    /// <summary>Whether it got a heavy blow in this very frame.</summary>
    internal bool GotHeavyBlow => heavyIn == Stage?.Loop.Frame;

    /// <summary>Whether a blow took something from it in this very frame.</summary>
    internal bool IsHitNow => hitIn == Stage?.Loop.Frame;

    /// <summary>How many numbers came out of it in quick succession before this one.</summary>
    internal int CountNumber(double now)
    {
        numbers = now - lastNumber < .45 ? numbers + 1 : 0;
        lastNumber = now;
        return numbers;
    }

    /// <summary>Gives way to a blow that came from there.</summary>
    internal void Recoil(float from, bool isHeavy)
    {
        var away = Position.X >= from ? 1 : -1;
        recoil.Push(away * (isHeavy ? 620 : 260));
        swing.Push(away * (isHeavy ? 9 : 4));
    }

    void StartAction()
    {
        if (Source.CurrentAction is not { } action || Stage is null)
            return;
        FinishCast();
        (casting, hasHit) = (action, false);
        var look = SkillLook.Of(action.EffectType);
        var animation = figure.Look.Find(look.Pose) ?? figure.Look.Find("attack");
        if (animation is not null)
        {
            // The peak of the movement is the moment in which the skill works.
            var seconds = animation.Length * action.Delay / animation.Peak / World.Speed;
            figure.Play(animation.Name, loops: false, track: 1, Math.Clamp(seconds, ShortestSwing, LongestSwing));
            figure.QueueEnd(track: 1);
        }
        World.PlaySound(look.Sound, Position);
        if (ReferenceEquals(action, Source.Actions[0]))
            return;
        World.Play(look.Sigil, Position);
        foreach (var spark in look.CastSparks)
            World.Play(spark, this);
    }

    void Hit(ActionType kind, IReadOnlyList<IBattleTarget> targets)
    {
        hasHit = true;
        if (Stage is null || IsMissile(kind))
            return;
        for (var i = 0; i < targets.Count; i++)
            if (World.Find(targets[i]) is { } target)
                World.ShowHit(SkillLook.Of(kind), this, target);
    }

    /// <summary>Who changes only itself hits nobody; its skill has worked when it isn't at it any more.</summary>
    void FinishCast()
    {
        if (casting is null || casting.IsStarted)
            return;
        if (!hasHit && !IsMissile(casting.EffectType) && !Source.IsDead)
            World.ShowHit(SkillLook.Of(casting.EffectType), this, this);
        casting = null;
    }

    void Launch(Projectile projectile, int index)
    {
        if (Stage is not null)
            World.Missiles.Launch(projectile, this);
    }

    /// <summary>What is thrown shows on arrival what it does.</summary>
    bool IsMissile(ActionType kind)
    {
        for (var i = 0; i < Source.Actions.Count; i++)
            if (Source.Actions[i].EffectType == kind)
                return Source.Actions[i] is ProjectileActionBehaviour;
        return false;
    }

    void ReceiveDamage(DamageTakenNotification blow)
    {
        if (Stage is null)
            return;
        if (flash >= flashEnd)
            (flash, flashEnd) = blow.Amount < Source.MaxHealth * Scratch ? (0, 0) : (0, FlashDuration);
        else
            flashEnd += Bulk is null ? Stage.Loop.DeltaTime : 0;
        World.ScatterParts(this);
        if (blow.Evaded || blow.Missed)
        {
            World.Numbers.ShowMiss(this);
            World.PlaySound("Miss", Position);
            swing.Push(-5 * Source.LookDirection);
            return;
        }
        World.Numbers.ShowDamage(this, blow.Amount, blow.WasCrit);
        lag = LagBefore;
        hitIn = Stage.Loop.Frame;
        var isHeavy = blow.WasCrit || blow.Amount > Source.MaxHealth * HeavyBlow;
        stretch.Push(isHeavy ? -6 : -2.5f);
        if (isHeavy)
        {
            heavyIn = Stage.Loop.Frame;
            Freeze(.1f);
        }
        if (blow.WasCrit)
        {
            World.Play(crit, this);
            World.PlaySound("Hit:Heavy", Position);
            World.Shake(5);
        }
        if (!Source.IsDead && !isDown && figure.Playing(1) is null && sinceFlinch > .5f && blow.Amount > Source.MaxHealth * .03f)
        {
            sinceFlinch = 0;
            figure.Play("hit", loops: false, track: 1);
            figure.QueueEnd(track: 1);
        }
    }

    void ReceiveHealing(float amount)
    {
        if (Stage is null || amount < 1)
            return;
        World.Numbers.ShowHealing(this, amount);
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
        StopAuras();
        figure.Stop(1);
        figure.Play(pose = "stunned", loops: false, seconds: FallDuration * 1.6f);
        recoil.Push(-500 * Source.LookDirection);
        World.Play(soul, this);
        World.PlaySound("Die", Position);
    }

    /// <summary>Flashes, falls and crumbles.</summary>
    void UpdateLife(float seconds)
    {
        (sinceFlinch, sinceHealed) = (sinceFlinch + seconds, sinceHealed + seconds);
        FinishCast();
        if (flash < flashEnd)
        {
            flash += seconds;
            figure.FillColor = SKColors.White;
            figure.FillAmount = (Bulk is null ? .85f : .16f) * MathF.Max(0, MathF.Sin(flash * MathF.PI / FlashDuration));
        }
        if (!Source.IsDead)
            return;
        sinceDeath += seconds;
        var gone = (sinceDeath - FallDuration) / CrumbleDuration;
        if (gone <= 0)
            return;
        (figure.Dissolved, figure.FillColor, figure.FillAmount) = (gone, red, gone * .5f);
        if (gone >= 1)
            Destroy();
    }
}
