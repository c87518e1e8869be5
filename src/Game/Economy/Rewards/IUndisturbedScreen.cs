namespace Brindlefog;

/// <summary>A screen over which no reward opens, such as a fight.</summary>
public interface IUndisturbedScreen
{
    /// <summary>Some only mind for a while.</summary>
    bool IsUndisturbed => true;
}
