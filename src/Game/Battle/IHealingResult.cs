/*
 * Describes healing by its amount alone, without the rolls of IDamageResult.
 */
namespace Brindlefog;

public interface IHealingResult
{
    float Healing { get; }
}
