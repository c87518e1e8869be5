namespace Brindlefog;

/// <summary>An entry of a random draw. Twice the weight means twice the chance.</summary>
public interface IWeightable
{
    int Weight { get; }
}
