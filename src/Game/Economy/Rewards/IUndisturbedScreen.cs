namespace Brindlefog;

/// <summary>A screen over which no reward opens, such as a fight.</summary>
public interface IUndisturbedScreen;
