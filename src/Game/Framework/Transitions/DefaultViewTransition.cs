namespace Brindlefog.Framework.Transitions;

/// <summary>Grows out of nothing and shrinks away.</summary>
public sealed class DefaultViewTransition() : ScaleViewTransition((1, 1));
