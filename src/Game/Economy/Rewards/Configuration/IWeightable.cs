namespace Brindlefog;

/// <summary>Can be drawn: twice the weight, twice as often.</summary>
public interface IWeightable
{
    int Weight { get; }
}
