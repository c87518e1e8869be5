namespace Brindlefog.Battle;

public sealed record HealingResult(float Healing) : IHealingResult;
