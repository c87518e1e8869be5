namespace Brindlefog.Framework;

/// <summary>What a button costs, as it is written on it.</summary>
/// <param name="Amount">Formatted.</param>
/// <param name="Currency">Its icon stands behind the amount.</param>
/// <param name="IsTooDear">Turns the button pale and the amount red. Whether it can be pressed all the same is another question.</param>
public sealed record PriceTag(string Amount, Currency Currency, bool IsTooDear = false);
