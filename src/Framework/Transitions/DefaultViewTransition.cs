namespace Brindlefog.Framework;

/// <summary>Grows out of nothing and shrinks away.</summary>
public sealed class DefaultViewTransition() : ScaleViewTransition((1, 1));
