namespace Brindlefog;

/// <summary>Takes payments for features that wait for the answer.</summary>
public interface IPurchaseService<in TCost>
{
    /// <summary>Answers when the price was paid or the player decided against it.</summary>
    Task<bool> TryPurchase(TCost cost);

    void Refund(TCost cost);
}
