/*
 * Gives read access to the diamond balance, without a way to change it.
 */
namespace Brindlefog.Economy;

public interface IPremiumCurrency
{
    long Diamonds { get; }
}
