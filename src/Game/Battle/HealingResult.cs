/*
 * Carries the amount of one healing portion to the receiver.
 */
namespace Brindlefog;

public sealed record HealingResult(float Healing) : IHealingResult;
