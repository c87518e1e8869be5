namespace Brindlefog;

/// <summary>A screen over which no reward opens, such as a fight.</summary>
public interface IUninterruptibleScreen
{
    /// <summary>False while rewards may open after all.</summary>
    bool IsUninterruptible => true;
}
