using Brindlefog.Economy;

namespace Brindlefog.Battle.Traps;

/// <summary>What a trap does, as strong as the raid level asks for.</summary>
public sealed class TrapAction(ActionConfig config, float value) : IAction
{
    public ActionType EffectType => config.EffectType;

    public float Value => value;

    public float Range => config.Range;

    public float Duration => config.Duration;

    public float Cooldown => config.Cooldown;

    public int Targets => config.Targets;

    public float Area => config.Area;

    public int SummonId => config.SummonId;

    public int SummonEvo => config.SummonEvo;

    public float Delay => config.Delay;

    public bool IsSupport => AvatarActionTypeUtil.IsSupportSkill(EffectType);

    public bool IsHeal => AvatarActionTypeUtil.IsHealingSkill(EffectType);

    public bool IsTargetingAllies => AvatarActionTypeUtil.IsTargetingAllies(EffectType);
}
