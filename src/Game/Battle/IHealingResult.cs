namespace Brindlefog.Battle;

public interface IHealingResult
{
    float Healing { get; }
}
