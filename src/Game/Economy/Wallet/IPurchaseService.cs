namespace Brindlefog;

public interface IPurchaseService<in TCost>
{
    /// <summary>Returns false if the player can't pay or decides against it.</summary>
    Task<bool> TryPurchase(TCost cost);

    void Refund(TCost cost);
}
