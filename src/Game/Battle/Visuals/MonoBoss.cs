namespace Brindlefog;

/// <summary>
/// The figure of a guild's boss. It fills the right side of the field and doesn't move. Each time it is beaten, it sits on the
/// ground for a moment, dizzy, and gets up larger than before.
/// </summary>
sealed class MonoBoss : MonoAvatar
{
    /// <summary>The scale at the start of the fight, relative to the drawings.</summary>
    const float InitialScale = .66f;

    /// <summary>The largest size, relative to <see cref="InitialScale"/>.</summary>
    const float MaxScale = 1.3f;

    const double GrowingTime = 1;

    /// <summary>Seconds for which it sits on the ground.</summary>
    const float DownTime = 1.15f;

    /// <summary>The opacity while it is camouflaged.</summary>
    const float CamouflageAlpha = .5f;

    const float CamouflageTime = .5f;

    /// <summary>Below this fraction of its health it looks nervous.</summary>
    const float NervousHealth = .25f;

    static readonly Spark stars = new("crit", "star", "#ffffff"), dust = new("burst", "puff", "#ffffff"), growl = new("shout", "note", "#ffffff");

    readonly IBoss boss;
    readonly PropertyBinding binding = new();
    readonly string? normalEyes;
    Tween<float>? growAnimation;
    LevelSign? levelSign;
    float size = 1, remainingDownTime, camouflageAmount;
    bool isAwake;

    public MonoBoss(IBoss boss) : base(boss)
    {
        this.boss = boss;
        normalEyes = Figure.Look.PartIn("eyes");
        binding.Register(nameof(IBoss.Level), OnUpdateLevel);
        binding.Bind(boss);
        // Behind all units that attack it, and a little closer to them than its position in the fight.
        ZIndex = -1;
        SeparationOffset = new(-.6f, -1.1f);
        JumpToSource();
    }

    internal override float BodyScale => InitialScale * size;

    internal override Vector2? Footprint => new Vector2(2.45f, .95f) * size;

    /// <summary>When stunned, only its eyes change.</summary>
    protected override bool ReactsToStuns => false;

    protected override string GetPose() =>
        remainingDownTime > 0 || World.HasLost(Source) ? "stunned" : World.HasWon(Source) ? "cheer" : "idle";

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        remainingDownTime -= seconds;
        if (World.IsFighting && !isAwake)
            Roar();
        Figure.SetPart("eyes", GetEyes());
        base.OnUpdate();
        camouflageAmount = Math.Clamp(camouflageAmount + (IsCamouflaged() ? seconds : -seconds) / CamouflageTime, 0, 1);
        Figure.Tint = Figure.Tint.WithAlpha((byte)(255 - 255 * (1 - CamouflageAlpha) * camouflageAmount));
    }

    protected override void OnDestroyed()
    {
        binding.Free(boss);
        base.OnDestroyed();
    }

    /// <summary>Roars once at the start of the fight.</summary>
    void Roar()
    {
        isAwake = true;
        PlayOnce("roar");
        World.Play(growl, this);
        World.PlaySound("Boss:Greet", Position);
        World.Shake(10);
    }

    void OnUpdateLevel()
    {
        if (Stage is null)
            return;
        remainingDownTime = DownTime;
        growAnimation?.Stop();
        growAnimation = Tween.To(() => size, value => size = value, 1 + (MaxScale - 1) * boss.Growth, GrowingTime, Ease.InOutBounce, this);
        levelSign?.Destroy();
        World.Add(levelSign = new LevelSign(this, boss.Level));
        World.Play(stars, this);
        World.Play(dust, this);
        World.PlaySound("Boss:Down", Position);
        World.Shake(14);
    }

    string? GetEyes() =>
        remainingDownTime > 0 || World.HasLost(Source) || Source.Stuns > 0 ? "boss_eyes_dizzy"
        : World.IsFighting && Source.NormalizedHealth < NervousHealth ? "boss_eyes_wide"
        : boss.Growth >= .5f ? "boss_eyes_furious"
        : normalEyes;

    bool IsCamouflaged()
    {
        for (var i = 0; i < Source.Effects.Count; i++)
            if (Source.Effects[i].Type == EffectType.Camouflage)
                return true;
        return false;
    }

    /// <summary>Shows the new level at its head. A new one replaces the previous one.</summary>
    sealed class LevelSign : WorldCanvas
    {
        const double DisplayTime = 10;
        const float RiseHeight = 60;

        /// <summary>The smallest distance from the upper edge of the screen at which it appears. It rises from there, but not as far as the bars.</summary>
        const float TopMargin = 230;

        readonly MonoBoss boss;
        readonly DynamicFont text;
        float currentRise;

        public LevelSign(MonoBoss boss, int level)
        {
            this.boss = boss;
            ZIndex = 4;
            Add(text = new DynamicFont(FontStyle.Title1)
            {
                Text = Localizer.LocalizeFormatted(LC.BOSS_LEVEL, level), Color = new SKColor(0xFFFF5A52), FontSize = 84,
            });
        }

        protected override void OnCreated()
        {
            text.PunchScale(1.2f, .4);
            text.FadeTo(0, DisplayTime, Ease.InQuint).Then(Destroy);
            Tween.To(() => currentRise, value => currentRise = value, RiseHeight, DisplayTime, Ease.OutQuad, this);
        }

        /// <summary>Starts below the margin, even if the boss's head is above it.</summary>
        protected override void OnUpdate()
        {
            var maxY = boss.World.CanvasToWorld(new(0, Engine.Stage.Height - TopMargin)).Y;
            Position = new(boss.Position.X, Math.Min(maxY, boss.Position.Y + boss.Top / UnitsPerWorldUnit - .5f) + currentRise / UnitsPerWorldUnit);
        }
    }
}
