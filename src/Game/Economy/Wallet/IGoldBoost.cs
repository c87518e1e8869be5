namespace Brindlefog;

public interface IGoldBoost
{
    /// <summary>In percent.</summary>
    float GoldBoost { get; }
}
