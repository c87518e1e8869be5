namespace Brindlefog.Framework;

/// <summary>Scales up to slightly more than full size, and then settles.</summary>
public sealed class PopupViewTransition() : ScaleViewTransition((1.1f, 3), (1, 2));
