/*
 * Passes a healing result to a unit, which may ignore it.
 */
namespace Brindlefog;

public interface IHealingReceiver
{
    void ReceiveHealing(IHealingResult result);
}
