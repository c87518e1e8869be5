namespace Brindlefog.Framework;

/// <summary>Scales up from nothing, and down again.</summary>
public sealed class DefaultViewTransition() : ScaleViewTransition((1, 1));
