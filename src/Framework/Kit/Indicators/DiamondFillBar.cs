using System.Globalization;

namespace Brindlefog.Framework;

/// <summary>How much of a price the player already has.</summary>
public sealed class DiamondFillBar : ProgressBar
{
    public void SetAmount(int balance, int cost)
    {
        var covered = Math.Min(balance, cost);
        Fraction = cost > 0 ? (float)covered / cost : 1;
        Text = string.Create(CultureInfo.InvariantCulture, $"{covered}/{cost}");
    }
}
