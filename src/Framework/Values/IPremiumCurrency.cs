/*
 * Exposes the diamonds for reading, without the other amounts of CurrencyData.
 */
namespace Brindlefog.Framework;

public interface IPremiumCurrency
{
    long Diamonds { get; }
}
