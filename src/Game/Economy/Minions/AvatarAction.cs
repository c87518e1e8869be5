using Brindlefog.Battle;

namespace Brindlefog.Economy;

/// <summary>A skill at one level of its minion, with the help of the minion's artefacts.</summary>
public sealed class AvatarAction(ActionConfig config, AvatarActionProgression progression, float artefactBonus) : IAction
{
    public ActionType EffectType => config.EffectType;

    public float Value => config.Value * progression.Value * (1 + artefactBonus);

    public float Range => config.Range * progression.Range;

    public float Duration => config.Duration * progression.Duration;

    public float Cooldown => config.Cooldown * progression.Cooldown;

    public int Targets => config.Targets;

    public float Area => config.Area;

    public int SummonId => config.SummonId;

    public int SummonEvo => config.SummonEvo;

    public float Delay => config.Delay;

    public bool IsSupport => AvatarActionTypeUtil.IsSupportSkill(EffectType);

    public bool IsHeal => AvatarActionTypeUtil.IsHealingSkill(EffectType);

    public bool IsTargetingAllies => AvatarActionTypeUtil.IsTargetingAllies(EffectType);
}
