namespace Brindlefog.Battle;

public interface IHealingReceiver
{
    void ReceiveHealing(IHealingResult result);
}
