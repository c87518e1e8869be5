namespace Brindlefog;

/// <summary>A skill with the multipliers of an upgrade level and the bonus of the minion's artefacts.</summary>
public sealed class AvatarAction(ActionConfig config, AvatarActionProgression progression, float artefactBonus)
    : ModifiedAction(config)
{
    public override float Value => base.Value * progression.Value * (1 + artefactBonus);

    public override float Range => base.Range * progression.Range;

    public override float Duration => base.Duration * progression.Duration;

    public override float Cooldown => base.Cooldown * progression.Cooldown;
}
